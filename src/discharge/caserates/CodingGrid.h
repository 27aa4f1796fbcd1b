#pragma once

#include "StoredCoding.h"
#include "data/Patient.h"
#include "dialogs/EntryLines.h"
#include "window/Window.h"

// Shows an admission's coding: codes are typed into it, and a row's menu tags it or edits its descriptions
class CodingGrid : public Guarded<EntryGrid>
{
    Q_OBJECT

public:
    static constexpr QColor FirstColor{0xC0, 0xFF, 0xC0};
    static constexpr QColor SecondColor{0xC0, 0xFF, 0xFF};

    CodingGrid(Station &station, const Patient &patient, CodingUse use, QWidget *parent);

    void SetCoding(const Coding &coding);
    Coding Rows() const { return m_lines.Complete(); }
    bool OffersTags() const;
    void SetLocked(bool on);    // no code can be typed. The menu still changes the rows, but only on the screen.

Q_SIGNALS:
    void TagChanged(CaseTag from, CaseTag to);    // of a row, by its menu or since it has another code

protected:
    void mouseReleaseEvent(QMouseEvent *event) override;
    void contextMenuEvent(QContextMenuEvent *event) override;
    bool focusNextPrevChild(bool next) override;

private:
    bool IsEditor() const { return m_use == CodingUse::Editor; }
    bool ShowsBothDescriptions() const;
    QList<EntryColumn<CodingRow>> Columns();
    void RefuseShortKey(const QString &key) const;
    EntryResult EnterDiagnosis(CodingRow &row, const QString &key);
    EntryResult EnterProcedure(CodingRow &row, const QString &key);
    void TellTagChange(const CodingRow &row, CaseTag former);

    void ShowMenu(int row, const QPoint &place);
    void Tag(int row, CaseTag tag);
    void EditDiagnosisDescription(int row);
    void EditProcedureDescription(int row);

    const Patient m_patient;
    const CodingUse m_use;
    EntryLines<CodingRow> m_lines{m_station};
    bool m_isLocked = false;
};
