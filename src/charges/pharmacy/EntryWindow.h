#pragma once

#include "ItemEntry.h"
#include "window/Posting.h"
#include "window/Window.h"

namespace Ui {
class EntryWindow;
}

// The base of the windows in which medicines or supplies are listed and sent: the grid, Save, Delete, Close and F3
class EntryWindow : public Window
{
    Q_OBJECT

public:
    ~EntryWindow() override;

protected:
    EntryWindow(Station &station, const Patient &patient, const EntryProfile &profile, bool isAllStat, QWidget *parent);

    virtual void Save() = 0;    // runs once the grid has accepted what was typed without Enter

    ItemEntry &Entry() { return *m_entry; }
    void SetSaveCaption(const QString &caption);
    void SetNote(const QString &text);
    void FrameHint(const QString &title);
    QWidget *AddPanel();    // above the grid, so that Delete and Save stay next to what they act on
    QPushButton *AddButton(const QString &name, const QString &caption, std::function<void()> action);

    void keyPressEvent(QKeyEvent *event) override;

    const Patient m_patient;
    Posting m_posting{m_station, this};

private:
    void TrySave();

    const std::unique_ptr<Ui::EntryWindow> m_ui;
    std::optional<ItemEntry> m_entry;
};
