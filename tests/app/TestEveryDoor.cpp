#include "KeyRules.h"
#include "ReportDoors.h"
#include "census/alerts/AlertBar.h"
#include "window/Window.h"

#include <QMenuBar>
#include <QRegularExpression>
#include <QTabWidget>
#include <QTest>

namespace {

const QString headNurse = u"HEAD1"_s;

// A door that refuses the one, or is disabled for him, is tried with the next
const QStringList patients{Trial::WithResults, Trial::CashBasis};

QString ClassOf(const QObject &object)
{
    return QString::fromLatin1(object.metaObject()->className());
}

QString Within(const QString &place, QString caption)
{
    return place + u" > "_s + caption.replace(QRegularExpression(u"&(.)"_s), u"\\1"_s).simplified();
}

template <typename Widget>
QList<Widget *> InSight(const QWidget &place)
{
    QList<Widget *> widgets = place.findChildren<Widget *>();
    widgets.removeIf([&](Widget *widget) { return !widget->isVisible() || widget->window() != place.window(); });
    return widgets;
}

struct MenuEntry {
    QString door;
    QString entry;    // for Pick
};

QList<MenuEntry> EntriesOf(const QMenu &menu, const QString &place)
{
    QList<MenuEntry> entries;
    for (const QAction *action : menu.actions()) {
        if (action->isSeparator() || !action->isVisible() || !action->isEnabled())
            continue;
        const QString door = Within(place, action->text());
        if (action->menu())
            entries += EntriesOf(*action->menu(), door);
        else
            entries.append({door, action->objectName().isEmpty() ? action->text() : action->objectName()});
    }
    return entries;
}

// The dialogs that stand before a door's own window, and the way through each. False for any other window.
bool AnswerPrompt(QWidget &dialog)
{
    const QString kind = ClassOf(dialog);
    if (kind == u"frmTransaction_UserValidation" || kind == u"frmSupervisorAccessCode") {
        LogInAs(headNurse)(dialog);
    } else if (kind == u"frmAccessCode") {
        TypeKeys(dialog, u"trial"_s);
        Click(dialog, u"cmdOK"_s);
    } else if (kind == u"frmReport") {
        Click(dialog, u"cmdOption_0"_s);
    } else if (kind == u"frmReportDate") {
        Click(dialog, u"cmdOK"_s);
    } else if (kind == u"frmSearch" && dialog.windowTitle() != u"Diagnosis Codes") {    // which is all that F10 shows
        Choose(dialog, u"mshResult"_s, 0);
    } else if (kind == u"frmSearchRecievable") {
        Type(dialog, u"txtSearch_2"_s, Trial::PastAdmissionOfBilled);
        Click(dialog, u"cmdSearch"_s);
        Choose(dialog, u"MSHFlexList"_s, 0);
    } else {
        return false;
    }
    return true;
}

// A head nurse who goes through the station, tries every door that she sees, and notes what is wrong
class Round : public QObject
{
public:
    explicit Round(Hospital &hospital);
    ~Round() override { AnswerMessages({}); }

    void Walk();

    frmPatientList &Census() { return m_census; }
    QString Behind(const QString &door) const { return m_opened.value(door); }
    QStringList Faults() const { return m_faults + m_refused.values(); }

protected:
    bool eventFilter(QObject *object, QEvent *event) override;

private:
    // What has come of the door that is being tried
    struct Trying {
        QString door;
        QString reached = {};
        QStringList told = {};
        bool isDoor = true;
        bool wasLeftEarly = false;    // a door behind it has closed its window, and others there may be untried
    };

    void WalkCensus();
    void WalkMenuBar();
    void WalkShortcuts();
    void WalkPopup(const QString &admission);
    void WalkChart(QWidget &chart);
    void WalkButtons(QWidget &window, const QString &place, const QList<QAbstractButton *> &buttons);
    void WalkTabs(QWidget &page, const QString &place);

    void Try(QWidget &window, const QString &door, const std::function<void()> &work);
    void Judge(const Trying &tried);
    bool Read(const Message &message);
    void Meet(QDialog &dialog);
    void LookRound(QDialog &window);
    void Inspect(const QWidget &window);
    void TryKeys(QWidget &window);
    void TakePicture(QWidget &window, const QString &name);

    Hospital &m_hospital;
    frmPatientList m_census;
    Trying m_trying{u"Census"_s};
    QSet<QString> m_tried;               // with the present patient
    QMap<QString, QString> m_opened;     // and where each has led
    QMap<QString, QString> m_refused;    // and with which words
    QStringList m_faults;
    QSet<QString> m_triedKeys;    // classes of windows
    int m_errorsLogged = 0;
};

Round::Round(Hospital &hospital) : m_hospital(hospital), m_census(hospital.Station(u"3W"_s, headNurse))
{
    AnswerMessages([this](const Message &message) { return Read(message); });
    qApp->installEventFilter(this);
    m_census.showMaximized();
    Find<AlertBar>(m_census, u"barAlerts"_s).PollAll();
}

void Round::Walk()
{
    WalkCensus();
    for (const QString &admission : patients) {
        m_tried.clear();
        WalkPopup(admission);
        Try(m_census, u"Chart of "_s + admission,
            [&] { Choose(m_census, u"mshPxList"_s, CensusRow(m_census, admission)); });
    }
}

void Round::WalkCensus()
{
    TakePicture(m_census, u"census"_s);
    m_census.setUpdatesEnabled(false);    // painting it again behind every door takes much of the time
    Inspect(m_census);
    WalkButtons(m_census, u"Alerts"_s, InSight<QAbstractButton>(*Find(m_census, u"barAlerts"_s)));
    WalkButtons(m_census, u"Census"_s, {&Find<QPushButton>(m_census, u"cmdExit"_s)});
    WalkShortcuts();
    WalkMenuBar();
}

void Round::WalkMenuBar()
{
    QMenuBar *bar = m_census.menuBar();
    for (QAction *title : bar->actions()) {
        if (!title->isVisible())
            continue;
        for (const MenuEntry &entry : EntriesOf(*title->menu(), Within(u"Census"_s, title->text()))) {
            Try(m_census, entry.door, [&] {
                ClickRow(m_census, u"mshPxList"_s, CensusRow(m_census, patients.first()));
                QTest::mouseClick(bar, Qt::LeftButton, {}, bar->actionGeometry(title).center());
                Pick(*title->menu(), entry.entry);
            });
        }
    }
}

void Round::WalkShortcuts()
{
    for (const QAction *action : m_census.findChildren<QAction *>()) {
        if (!action->isVisible() || !action->isEnabled())
            continue;
        for (const QKeySequence &keys : action->shortcuts()) {
            Try(m_census, Within(u"Census"_s, keys.toString()), [&] {
                m_census.activateWindow();
                QVERIFY(QTest::qWaitForWindowActive(&m_census));
                QTest::keySequence(m_census.windowHandle(), keys);
            });
        }
    }
}

void Round::WalkPopup(const QString &admission)
{
    const auto inPopup = [&](const std::function<void(QMenu &)> &action) {
        RightClick(m_census, u"mshPxList"_s, CensusRow(m_census, admission), action);
    };
    QList<MenuEntry> entries;
    m_census.show();
    inPopup([&](QMenu &popup) { entries = EntriesOf(popup, u"Popup"_s); });
    for (const MenuEntry &entry : entries)
        Try(m_census, entry.door, [&] { inPopup([&](QMenu &popup) { Pick(popup, entry.entry); }); });
}

void Round::WalkChart(QWidget &chart)
{
    const auto &pages = Find<QTabWidget>(chart, u"tabSSTab1"_s);
    (void)QTest::qWaitFor([&] { return !InSight<QWidget>(*pages.currentWidget()).isEmpty(); });
    if (!m_opened.contains(u"Chart > Send Requests"_s))
        TakePicture(chart, u"chart"_s);
    WalkTabs(chart, u"Chart"_s);

    // A key that the chart takes is a door
    for (int key = Qt::Key_F1; key <= Qt::Key_F12 && chart.isVisible(); ++key) {
        Try(chart, Within(u"Chart"_s, QKeySequence(key).toString()), [&] {
            QKeyEvent press(QEvent::KeyPress, key, {});
            QApplication::sendEvent(&chart, &press);
            m_trying.isDoor = press.isAccepted();
        });
    }
    QList<QAbstractButton *> buttons = InSight<QAbstractButton>(chart);
    buttons.removeIf([pages = Find(chart, u"tabSSTab1"_s)](QWidget *button) { return pages->isAncestorOf(button); });
    WalkButtons(chart, u"Chart"_s, buttons);
}

void Round::WalkButtons(QWidget &window, const QString &place, const QList<QAbstractButton *> &buttons)
{
    for (const QAbstractButton *button : buttons) {
        if (button->isVisible() && button->isEnabled()) {
            const QString name = button->objectName();
            Try(window, Within(place, button->text().isEmpty() ? name : button->text()), [&] { Click(window, name); });
        }
    }
}

// Those of the page itself, and under each the tabs that it brings into sight
void Round::WalkTabs(QWidget &page, const QString &place)
{
    const QList<QTabWidget *> books = InSight<QTabWidget>(page);
    for (QTabWidget *book : books) {
        if (std::ranges::any_of(books, [&](QWidget *outer) { return outer != book && outer->isAncestorOf(book); }))
            continue;
        // Beginning with the one in front: going back to a list may disable the tabs of its patient
        for (int step = 0, first = book->currentIndex(); step < book->count(); ++step) {
            const int tab = (first + step) % book->count();
            if (!book->isTabVisible(tab) || !book->isTabEnabled(tab) || !book->isEnabled())
                continue;
            Try(*page.window(), Within(place, book->tabText(tab)), [&] {
                QTest::mouseClick(book->tabBar(), Qt::LeftButton, {}, book->tabBar()->tabRect(tab).center());
                QCoreApplication::processEvents();
                QWidget &shown = *book->currentWidget();
                if (book->currentIndex() != tab || InSight<QWidget>(shown).isEmpty())
                    return;
                m_trying.reached = u"its page"_s;
                Inspect(*page.window());
                m_faults += FaultsOfPage(*page.window());
                WalkTabs(shown, m_trying.door);
            });
        }
    }
}

void Round::Try(QWidget &window, const QString &door, const std::function<void()> &work)
{
    if (m_opened.contains(door) || m_tried.contains(door))
        return;
    m_tried.insert(door);
    const Trying outer = std::exchange(m_trying, {door});
    do {
        m_census.show();    // again, after Exit Station
        work();
        QCoreApplication::processEvents();    // the window below reads itself anew
    } while (std::exchange(m_trying.wasLeftEarly, false));
    if (window.isVisible())
        Inspect(window);
    else if (m_trying.reached.isEmpty())
        m_trying.reached = u"the way out"_s;

    Judge(std::exchange(m_trying, outer));
}

// Only a refusal may be made good by another patient
void Round::Judge(const Trying &tried)
{
    const QString answer = tried.door + u": "_s + tried.told.join(u' ');
    if (!tried.reached.isEmpty()) {
        m_opened.insert(tried.door, tried.reached);
        m_refused.remove(tried.door);
        if (!tried.told.isEmpty())
            m_faults.append(answer);
    } else if (!tried.told.isEmpty()) {
        m_refused.insert(tried.door, answer);
    } else if (tried.isDoor) {
        m_faults.append(tried.door + u": nothing opens"_s);
    }
}

bool Round::Read(const Message &message)
{
    if (message.preset)
        return !message.text.contains(u"excel format");
    if (message.text.startsWith(u"Precaution successfully updated"))
        m_trying.reached = u"its save"_s;    // these entries have no window
    else
        m_trying.told.append(message.text.simplified());
    return false;
}

// Whichever dialog opens is the expected one
bool Round::eventFilter(QObject *object, QEvent *event)
{
    auto *dialog = event->type() == QEvent::Show ? qobject_cast<QDialog *>(object) : nullptr;
    if (dialog && dialog->isModal())
        WhenAsked(dialog->metaObject()->className(), [this, dialog](QWidget &) { Meet(*dialog); });
    return false;
}

void Round::Meet(QDialog &dialog)
{
    QCoreApplication::processEvents();    // some read once they are shown
    Inspect(dialog);
    if (!AnswerPrompt(dialog))
        LookRound(dialog);
    if (dialog.isVisible())
        dialog.reject();
    if (dialog.isVisible()) {
        m_faults.append(m_trying.door + u": it does not close"_s);
        dialog.done(QDialog::Rejected);
    }
}

void Round::LookRound(QDialog &window)
{
    m_trying.reached = ClassOf(window);
    const qsizetype tried = m_tried.size();
    if (m_trying.reached == u"frmFinal") {
        WalkChart(window);
    } else if (m_trying.reached == u"frmPharmacyRequest") {    // a menu of buttons
        WalkButtons(window, m_trying.door, InSight<QAbstractButton>(window));
    } else if (m_trying.reached == u"frmStandBy") {
        Type(window, u"txtUserID"_s, headNurse);
        Type(window, u"txtAccessCode"_s, u"trial"_s);
        Click(window, u"cmdUnlock"_s);
    } else {
        if (m_trying.reached == u"frmDCRInstructionMedicationSheet")    // whose tabs wait for a patient
            Choose(window, u"mshFlexDcrList"_s, 0);
        TryKeys(window);
        WalkTabs(window, m_trying.door);
    }
    m_trying.wasLeftEarly = !window.isVisible() && m_tried.size() > tried;
}

// Some boxes search at Enter, and what opens then has its answers, but is no door
void Round::TryKeys(QWidget &window)
{
    if (m_triedKeys.contains(ClassOf(window)))
        return;
    m_triedKeys.insert(ClassOf(window));
    const Trying door = m_trying;
    auto *dialog = qobject_cast<Window *>(&window);
    if (dialog && dialog->HasUnsavedEntries())
        m_faults.append(door.reached + u": Escape asks before anything was entered"_s);
    m_faults += FaultsOfPage(window) + FaultsOfEnter(window);
    if (dialog)
        m_faults += FaultsOfEscape(*dialog);
    m_trying = door;
}

void Round::Inspect(const QWidget &window)
{
    for (const QWidget *widget : InSight<QWidget>(window)) {
        const auto *list = qobject_cast<const ListGrid *>(widget);
        const QString text = list
            ? list->EmptyText()
            : widget->property("text").toString() + widget->property("placeholderText").toString();
        const QString fault = u"%1 could not be read in %2"_s.arg(widget->objectName(), ClassOf(window));
        if (text.contains(u"could not be read") && !m_faults.contains(fault))
            m_faults.append(fault);
    }
    const Result log = m_hospital.Inside().Query(u"SELECT Description FROM STATION..tbNurseErrLog"_s);
    for (; m_errorsLogged < log.Count(); ++m_errorsLogged)
        m_faults.append(m_trying.door + u" logs: "_s + log[m_errorsLogged].Text(0));
}

void Round::TakePicture(QWidget &window, const QString &name)
{
    if (const QString folder = qEnvironmentVariable("QUORVIN_PICTURES"); !folder.isEmpty()) {
        QCoreApplication::processEvents();
        window.grab().save(u"%1/%2 %3.png"_s.arg(folder, name, QString::fromLatin1(QTest::currentDataTag())));
    }
}

}

class TestEveryDoor : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void initTestCase();
    void cleanup() { CheckExpectations(); }
    void OpensAtEverySite_data();
    void OpensAtEverySite();
    void OpensInAYearInWhichNothingHappened();
    void TellsWhichDoorsDoNotOpen();
};

void TestEveryDoor::initTestCase()
{
    CheckExpectations();    // the nurse's eyes open first, so that a round can take the messages from them
    // Without a display Qt has this to say of each window, and a failure would be lost among thousands of lines
    static const QtMessageHandler print
        = qInstallMessageHandler([](QtMsgType type, const QMessageLogContext &context, const QString &text) {
              if (!text.startsWith(u"This plugin does not support"))
                  print(type, context, text);
          });
}

void TestEveryDoor::OpensAtEverySite_data()
{
    QTest::addColumn<std::optional<Site>>("site");
    QTest::newRow("general") << std::optional<Site>();
    for (int site = 0; site <= int(Site::VARPE); ++site)
        QTest::newRow(qPrintable(SiteCodeOf(Site(site)))) << std::optional(Site(site));
}

void TestEveryDoor::OpensAtEverySite()
{
    QFETCH(std::optional<Site>, site);
    Hospital hospital;
    hospital.SetSite(site);
    hospital.Inside().Call(u"TRIAL..PlayBilling"_s);    // somebody pays, for the alert of those who have
    Round round(hospital);
    round.Walk();
    QVERIFY2(round.Faults().isEmpty(), qPrintable(round.Faults().join(u'\n')));

    // A round that finds no door finds no fault either: one of each kind, and every alert
    for (const Alert &alert : Alerts())
        QVERIFY2(!round.Behind(Within(u"Alerts"_s, alert.caption)).isEmpty(), qPrintable(alert.caption));
    const struct {
        QString door;
        QString behind;
        std::optional<Site> onlyAt = {};
    } known[] = {
        {u"Census > File > User Rights"_s, u"frmUserRights"_s},
        {u"Census > File > Discharged Patients (Results & History) > View Results > MRI"_s, u"its page"_s},
        {u"Census > Reports > Precaution Report > All Station"_s, u"frmReportViewer"_s},
        {u"Census > Ctrl+F10"_s, u"frmControlPanel"_s},
        {u"Alerts > Discharge instructions > Home Care Plan"_s, u"its page"_s},
        {u"Popup > HAMA"_s, u"frmHAMA"_s, Site::XJ},
        {u"Popup > KARDEX"_s, u"frmReportViewer"_s, Site::VARPE},
        {u"Chart > Nurses Notes > Past Notes"_s, u"its page"_s},
        {u"Chart > F12"_s, u"frmDoctors"_s},
        {u"Chart > Pharmacy > Take Home Medicines"_s, u"frmHomeMeds"_s},
        {u"Chart > Clinical Assessment"_s, u"frmAssessmentClinical"_s},
        {u"Chart > Hemo Notice"_s, u"frmNotificationforHemodialysis"_s, Site::QRHC},
        {u"Chart > Exit Station"_s, u"the way out"_s},
    };
    for (const auto &[door, behind, onlyAt] : known)
        QVERIFY2(round.Behind(door) == (!onlyAt || onlyAt == site ? behind : QString()), qPrintable(door));
}

void TestEveryDoor::OpensInAYearInWhichNothingHappened()
{
    Hospital hospital;
    hospital.SetClock(hospital.Inside().Now().addYears(2));
    Round round(hospital);
    round.Walk();
    QVERIFY2(round.Faults().isEmpty(), qPrintable(round.Faults().join(u'\n')));
}

void TestEveryDoor::TellsWhichDoorsDoNotOpen()
{
    Hospital hospital;
    // The first list fails aloud, the second without a message
    hospital.Inside().Query(
        u"DELETE FROM sys..Routines WHERE Name IN ('STATION..Nurse_GetUnitDose', 'STATION..OtherExams'); "
        "UPDATE STATION..tbNurseUserRights SET EmployeeRights = REPLACE(EmployeeRights, ?, '|')"_s,
        u"|%1|"_s.arg(int(NurseRight::ViewStatement)));
    Round round(hospital);
    Find<QMenu>(round.Census(), u"mnuFile"_s).addAction(u"Unconnected"_s);
    round.Walk();

    const QString faults = round.Faults().join(u'\n');
    for (const QString &fault :
         {u"Census > File > Unconnected: nothing opens"_s, u"Chart > F11: Sorry, you don't have access right"_s,
          u"Chart > Stop Medicines logs: Could not find stored procedure"_s,
          u"Chart > Stop Medicines: Could not find stored procedure"_s,
          u"lstListOthers could not be read in frmFinal"_s})
        QVERIFY2(faults.contains(fault), qPrintable(fault + u" is not among:\n"_s + faults));
}

QTEST_MAIN(TestEveryDoor)
#include "TestEveryDoor.moc"
