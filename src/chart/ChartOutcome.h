#pragma once

// Where the nurse goes from the chart
enum class ChartOutcome { PatientList, LeaveStation };
