#include "PatientForms.h"

#include "BedsideSheets.h"
#include "StaySummary.h"
#include "TprGraphs.h"
#include "reports/ReportTable.h"

namespace {

// A consent, or a sheet to fill in by hand, collects nothing but the patient
ReportCommand Form(const MenuItem &item, const QString &form, const Collect &collect = {}, const QString &caption = {})
{
    return {.door = Door::FormsMenu,
            .item = item,
            .isOffered = AtSite(Site::VARPE),
            .isForPatient = true,
            .form = form,
            .collect = collect,
            .caption = caption.isEmpty() ? item.caption.trimmed() : caption};
}

QString ClaimFormTitle(const ReportScope &scope)
{
    return u"PhilHealth CF4 Entries  - %1 ( %2 )"_s.arg(scope.patient->name, scope.patient->admission);
}

}

QList<ReportCommand> PatientForms()
{
    return {
        Form({u"mnu24Hour"_s, u"24 HOUR FLUID INTAKE AND OUTPUT "_s}, u"24HourIntakeAndOutput"_s, CollectFluids),
        Form({u"mnuAbdominalGirth"_s, u"ABDOMINAL GIRTH"_s}, u"AbdominalGirth"_s),
        Form({u"mnuTransfusion"_s, u"BLOOD TRANSFUSION SET"_s}, u"BloodTransfusionSet"_s),
        Form({u"mnuConsentDiagMan"_s, u"CONSENT FOR HOSPITAL CARE AND DIAGNOSTIC MANAGEMENT"_s}, u"ConsentHospCare"_s),
        Form({u"mnuConsentOperation"_s, u"CONSENT FOR OPERATION"_s}, u"ConsentOperation"_s),
        Form({u"mnuConsentProcedure"_s, u"CONSENT FOR PROCEDURE"_s}, u"ConsentProcedure"_s),
        Form({u"mnuDoctorsOrder"_s, u"DOCTORS ORDER SHEET"_s}, u"DoctorsOrderSheet"_s, CollectDoctorOrders),
        Form({u"mnuDischargeSummary"_s, u"DISCHARGE SUMMARY"_s}, u"DischargeSummary"_s, CollectDischargeSummary),
        Form({u"mnuHAMAVARPE"_s, u"HOME AGAINST MEDICAL ADVICE "_s}, u"HomeAgainstMedicalAdvice"_s, CollectHama),
        Form({u"mnuIVFlowSheet"_s, u"INTRAVENOUS FLOW SHEET"_s}, u"IntravenousMonitoringSheet"_s),
        Form({u"mnuIsolation"_s, u"ISOLATION PRECAUTIONS FOR INFECTIOUS FORM"_s},
             u"InfectionControlIsolationPrecaution"_s, CollectIsolation),
        Form({u"mnuKardex"_s, u"KARDEX"_s}, u"KARDEX"_s, CollectKardex),
        Form({u"mnuLabChemistry"_s, u"LABORATORY RESULT CHEMISTRY"_s}, u"LabChemistry"_s,
             CollectLabSheet(u"CHEMISTRY"_s)),
        Form({u"mnuLabHematology"_s, u"LABORATORY RESULT HEMATOLOGY"_s}, u"LabHematology"_s,
             CollectLabSheet(u"HEMATOLOGY"_s)),
        Form({u"mnuLabImmunoSerology"_s, u"LABORATORY RESULT IMMUNOSEROLOGY"_s}, u"LabImmunoSerology"_s,
             CollectLabSheet(u"IMMUNOSEROLOGY"_s)),
        Form({u"mnuLabMicroBiology"_s, u"LABORATORY RESULT MICROBIOLOGY"_s}, u"LabMicrobiology"_s,
             CollectLabSheet(u"MICROBIOLOGY"_s)),
        Form({u"mnuLabMicroscopic"_s, u"LABORATORY RESULT MICROSCOPIC"_s}, u"LabMicroscopic"_s,
             CollectLabSheet(u"MICROSCOPIC"_s)),
        Form({u"mnuMedicationSheet"_s, u"MEDICATION SHEET"_s}, u"MedicationSheet"_s, CollectMedicines),
        Form({u"mnuNurseNotes"_s, u"NURSE NOTES"_s}, u"NurseNotesnotFDAR"_s, CollectNursesNotes),
        Form({u"mnuNurseNotesFDAR"_s, u"NURSE NOTES (FDAR)"_s}, u"NurseNotesFDAR"_s, CollectNursesNotes),
        Form({u"mnuOxygenInhalation"_s, u"OXYGEN INHALATION"_s}, u"OxyInhalation"_s),
        Form({u"mnuPreOPChecklist"_s, u"PREOPERATIVE CHECKLIST"_s}, u"PreORChecklist"_s, CollectChecklist),
        Form({u"mnuPresenceHusband"_s, u"REQUEST FOR PRESENCE OF HUSBAND  DURING LABOR AND DELIVERY"_s},
             u"RequestForPresenceofHusband"_s, {},
             u"REQUEST FOR PRESENCE OF HUSBAND OR SUPPORT PERSON DURING LABOR AND DELIVERY"_s),
        Form({u"mnuReleaseResp"_s, u"RELEASE FROM RESPONSIBILITY"_s}, u"ReleaseFromResponsibility"_s),
        Form({u"mnuRishAssessment"_s, u"RISK ASSESSMENT TOOL"_s}, u"RiskAssessmentTool"_s, {},
             u"RISK ASSESSMENT FOR FALL"_s),
        Form({u"mnuStandingOrder"_s, u"STANDING ORDER SHEET"_s}, u"StandingOrderSht"_s),
        Form({u"mnuGraphingSheet"_s, u"TPR GRAPHING SHEET"_s}, u"TPRGraphSht"_s, CollectTprGraphs),
        Form({u"mnuVitalSignsMonitor"_s, u"VITAL SIGNS MONITORING"_s}, u"VSMonitoring"_s, CollectVitalSigns,
             u"VITAL SIGNS MONITORING SHEET"_s),
        Form({u"mnuWaiverRoomIn"_s, u"WAIVER IN ROOMING-IN"_s}, u"WaiverRoomingIn"_s),
        Form({u"mnuWaiverResc"_s, u"WAIVER ON RESUSCITATION"_s}, u"WaiverResuscitation"_s),
        {.door = Door::PatientMenu,
         .item = {u"mnuPhysicianOrder"_s, u"Physician's Order Sheet"_s},
         .isOffered = AtSite(Site::XJ),
         .isForPatient = true,
         .check = CheckDoctorOrders,
         .form = u"PhysicianOrder"_s,
         .collect = CollectDoctorOrders,
         .caption = u"Physician's Order Sheet"_s},
        {.door = Door::PatientMenu,
         .item = {u"mnuCF4"_s, u"PhilHealth CF4 Entry"_s},
         .isOffered = WithSetting(&Settings::ShowCF4),
         .isForPatient = true,
         .form = u"ClaimForm4"_s,
         .collect = CollectClaimForm,
         .captionOf = ClaimFormTitle,
         .mayPrint = &Settings::NursePrintCF4},
    };
}
