#pragma once

#include "ResultDepartment.h"
#include "components/results/ImagingResult.h"

// What the buttons of the lists of results do with a row of their department. False: it did not work.

bool ViewImaging(const ResultViewing &viewing, const ImagingSection &section, const ImagingExam &exam);
ResultDepartment::Action ViewLab(LabSelection::Extent extent, LabPrintSwitches switches);
ResultDepartment::Action ViewHeart(const HeartTab &tab);
ResultDepartment::Action StageHeart(const HeartTab &tab);
bool ViewPulmonary(const ResultViewing &viewing, const Row &result);
bool ViewNeurology(const ResultViewing &viewing, const Row &result);

bool PrintGlucose(const ResultViewing &viewing, const Row &test);
void PrintAllGlucose(const ResultViewing &viewing);
bool EditGlucose(const ResultViewing &viewing, const Row &test);

// Of Nurse_GetResults, the one list of all departments
namespace Combined {
enum Column { Request, Exam, Requested, Answered, LastName, FirstName, MiddleName, Department, EchoClassification = 9 };
}
bool ViewAnyResult(const ResultViewing &viewing, const Row &result);
