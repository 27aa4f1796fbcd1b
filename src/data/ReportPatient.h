#pragma once

struct Patient;
struct Report;

// Who a printed page is about: the values of the part "{{>Patient}}"
void AddPatient(Report &report, const Patient &patient);
