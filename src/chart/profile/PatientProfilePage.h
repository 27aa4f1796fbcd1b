#pragma once

#include "dialogs/ChartPage.h"
#include "nursing/PatientProfile.h"

class QCheckBox;
class QLabel;
class QGridLayout;
class LimitedTextEdit;
struct CheckBoxes;
struct ProfileField;
struct ProfileSection;
namespace Ui {
class PatientProfilePage;
}

// The patient's history, allergies, examination and course in the ward. It is read-only until the nurse presses Edit.
class PatientProfilePage : public ChartPage
{
    Q_OBJECT

public:
    PatientProfilePage(Station &station, const Patient &patient, Mode mode, QWidget *parent);
    ~PatientProfilePage() override;

    void Load() override;
    bool HasUnsavedText() const override;

protected:
    bool eventFilter(QObject *object, QEvent *event) override;
    void hideEvent(QHideEvent *event) override;

private:
    struct CodedBox {
        QStringView group;
        QString code;
        QCheckBox *box;
    };

    void AddSection(const ProfileSection &section);
    LimitedTextEdit *AddText(const ProfileField &field);
    QWidget *AddBoxes(const CheckBoxes &boxes, LimitedTextEdit *text);
    void ShowOtherCodes(const PatientProfile &profile);
    void CheckLimit(const CheckBoxes &boxes, QCheckBox *clicked);

    void RequireSaved() const;
    PatientProfile ReadStored() const;
    void LoadPatientProfile();
    void Show(const PatientProfile &profile);
    void Fill(const PatientProfile &profile);
    PatientProfile Shown() const;
    void LockPatientProfile(bool locked);
    void Edit();
    void TakeKeys();
    void ReloadAfterAsking();
    void Save();
    RecordEdit<PatientProfile> NewEdit(const PatientProfile &loaded, const PatientProfile &entered) const;
    void SaveFurtherTexts(const PatientProfile &wanted, PatientProfile stored, const QString &userId);

    const std::unique_ptr<Ui::PatientProfilePage> m_ui;
    QHash<QStringView, LimitedTextEdit *> m_texts;
    QList<CodedBox> m_codedBoxes;
    QHash<QStringView, QLabel *> m_otherCodes;    // of each group, what the record has and no box stands for
    QList<QCheckBox *> m_findingBoxes;
    PatientProfile m_record;    // as it was last read
    std::optional<PatientProfile>
        m_loaded;    // the same as the boxes show it, which change line ends and lack some codes
    bool m_isLocked = true;
};
