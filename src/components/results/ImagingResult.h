#pragma once

#include "window/Report.h"

struct Patient;

// One of the five departments whose result is a reading of pictures
struct ImagingSection {
    QString title;      // on the paper
    QString caption;    // of the viewer
    QString readingQuery;
    int kind = 0;    // by which radiology's procedures know their three sections; 0 for the other departments
    QString lookup = u"STATION..sp_Nurse_Get_RadiologyResults"_s;
    QString staging = u"RADIOLOGY..SPRADIO_ResultPrint"_s;
    QString form = u"RadioResult"_s;

    bool IsRadiology() const { return kind != 0; }
};

namespace Imaging {
extern const ImagingSection Xray, Ultrasound, CtScan, Mri, WomensCentre;
}

// A result as a list has it
struct ImagingExam {
    QString request;
    QString name;
    QString date;
    QString reader;
};

// As it is stored, RTF or plain; empty when there is none
QString ReadInterpretation(Station &station, const ImagingSection &section, const QString &request);

// Reads the result, stages it for the hospital's own print programs and fills its form, which shows the patient as he
// is now. Nothing when the request has no result.
std::optional<Report> StageImagingResult(Station &station, const Patient &patient, const ImagingSection &section,
                                         const ImagingExam &exam);
