#pragma once

#include "Nurse.h"

#include <QTemporaryDir>

// What stands on the paper is read as one line: cell follows cell and row follows row, with one blank between them.

// Of the report in an open frmReportViewer
QString PaperText(QWidget &viewer);

// Each of the texts stands on the paper
void CheckPaper(const QString &paper, const QStringList &texts, Where where = Where::current());

// The next window is the viewer, with each of the texts on its paper and none of the absent ones. It is then closed.
void ExpectReport(const QStringList &texts, const QStringList &absent = {}, Where where = Where::current());

// The workstation's printer while it lives, for the viewer's Print and for what is printed without a viewer
class Printer
{
public:
    Printer();
    ~Printer();

    QStringList printed;    // the text of each print

private:
    const QTemporaryDir m_folder;
};
