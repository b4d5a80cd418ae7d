#include "settings/options/CESSetupFancy.h"

#include "common/paths.h"
#include "platform/system/dialogs.h"
#include "settings/options/advancedform.h"
#include "store/options/recording.h"
#include "store/options/windows.h"
#include "store/process.h"
#include "store/recordcodes.h"
#include "store/users.h"
#include "uibase/dialog/CClickpadMng.h"
#include "uibase/dialog/CDropselMng.h"
#include "uibase/dialog/CTypefieldMng.h"

using namespace advancedsettings;

namespace {

bool KeepsRecordings(const CString& line) {
    return IsRecordedBySite(line) || RecordingKindOf(line) == RecordingKind::Server;
}

bool RecordsByItself(const CString& line) {
    return UserWithId(line).phoneType == LineProduct::Centrex && IsRecordedBySite(line);
}

bool HasRecordingServer(const CString& line) {
    return RecordingKindOf(line) == RecordingKind::Server && RecordingServerLink() != RecordingLink::None;
}

CString ServerPlace() {
    return "http://" + CString(GetTapewiseServerIP()).Trim();
}

CString UsualFolder() {
    return GetFolderToWrite("Pelta_RECORD");
}

}  // namespace

const MessageTable& CESSetupFancy::Messages() const {
    using C = CESSetupFancy;
    static const MessageTable table = MessageTable::After(Table())
                                          .On(WM_COMBO_SELECT, Direction, &C::OnDirection)
                                          .On(WM_BUTTON_CLICK, &C::OnButton)
                                          .On(WM_BUTTON_CLICK, FolderButton, &C::ChooseFolder)
                                          .On(WM_BUTTON_CLICK, SaveButton, &C::Save);
    return table;
}

CESSetupFancy::CESSetupFancy() : CESBaseDlgEx(Form()), m_buttons(*this, RecordingChoices()) {}

BOOL CESSetupFancy::OnInitDialog() {
    CESBaseDlgEx::OnInitDialog();
    ButtonSetCurrentState(GetDlgItem(SeesOwnCallsOnly), GetCallMsgQueryKind(m_line));
    ButtonSetCurrentState(GetDlgItem(HasSeveralLines), IsMultiLogin());
    for (const int item : {SeesOwnCallsOnly, HasSeveralLines}) EnableControl(item, false);
    for (const int item : {DirectionName, Direction})
        GetDlgItem(item)->ShowWindow(RecordingKindOf(m_line) == RecordingKind::RestApi ? SW_SHOW : SW_HIDE);
    Show();
    m_recording.Load([this](const KeptRow& options) { ShowLoaded(options); });
    return TRUE;
}

void CESSetupFancy::ShowLoaded(const KeptRow& options) {
    m_options = options;
    m_isLoaded = true;
    if (m_options.Text(tr3036::recordPath).Trim().IsEmpty()) ChooseUsualPlace();
    Show();
    m_options.Set(tr3036::recordPath, Place());
    m_saved = m_options;
}

bool CESSetupFancy::HasUnsaved() const {
    return m_isLoaded && (m_options != m_saved || Place() != m_saved.Text(tr3036::recordPath));
}

// For a line whose user has never chosen where its recordings are kept.
void CESSetupFancy::ChooseUsualPlace() {
    const bool usesServer = !RecordsByItself(m_line) && RecordingServerLink() == RecordingLink::CallsAndRecordings &&
                            !CString(GetTapewiseServerIP()).Trim().IsEmpty();
    const CString place = usesServer ? ServerPlace() : UsualFolder();
    m_options.Set(tr3036::listenType, usesServer ? RecordingPlace::Server : RecordingPlace::Folder);
    m_options.Set(tr3036::recordPath, place);
    SetRecordPath(m_line, place);
}

void CESSetupFancy::Show() {
    const bool isOnServer = IsOnServer(), recordsItself = m_isLoaded && RecordsByItself(m_line);
    const bool isByHand = recordsItself && m_options.Text(tr3036::recordManual) == "1";
    m_buttons.Show(m_options);
    ShowPlace(m_options.Text(tr3036::recordPath).Trim());
    ComboSetCurSel(GetDlgItem(Direction), m_options.Number(tr3036::recordIo));
    EnableControl(FolderButton, m_isLoaded && KeepsRecordings(m_line) && !isOnServer);
    EnableControl(InFolder, m_isLoaded && KeepsRecordings(m_line));
    EnableControl(OnServer, m_isLoaded && HasRecordingServer(m_line));
    EnableControl(ByHand, recordsItself);
    for (const int item : {WholeCalls, PartsOfCalls}) EnableControl(item, isByHand);
    EnableControl(Direction, m_isLoaded && m_mayChooseDirection);
    EnableControl(SaveButton, m_isLoaded);
}

void CESSetupFancy::ShowPlace(const CString& place) {
    PutText(Folder, place);
    EditSetReadOnly(GetDlgItem(Folder), !IsOnServer());
}

CString CESSetupFancy::Place() const {
    return TypedText(Folder).Trim();
}

void CESSetupFancy::OnButton(WPARAM id, LPARAM) {
    const int item = static_cast<int>(id);
    if (m_isLoaded) m_options.Set(tr3036::recordPath, Place());
    if (item == InFolder || item == OnServer) return UseServer(item == OnServer);
    if (!m_buttons.Press(item, m_options)) return OpenFeature(item);
    if (item == ByHand) {
        m_mayChooseDirection = m_options.Text(tr3036::recordManual) == "1";
        SetRecordManual(m_line, m_mayChooseDirection);
    }
    Show();
}

// The record has one field for the folder and the server's address, so the folder is remembered while the server is used.
void CESSetupFancy::UseServer(bool uses) {
    if (uses != IsOnServer()) {
        if (uses) m_folder = Place();
        m_options.Set(tr3036::listenType, uses ? RecordingPlace::Server : RecordingPlace::Folder);
        m_options.Set(tr3036::recordPath, uses ? ServerPlace() : m_folder.IsEmpty() ? UsualFolder() : m_folder);
    }
    Show();
}

void CESSetupFancy::OnDirection() {
    m_options.Set(tr3036::recordIo, CString::Formatted("%d", ComboGetCurSel(GetDlgItem(Direction))));
}

void CESSetupFancy::ChooseFolder() {
    const CString usual = UsualFolder();
    CreateDirectoryTree(usual);
    const CString chosen = AskFolder(this, "저장위치를 선택하세요", usual);
    if (chosen.IsEmpty()) return;
    if (chosen.GetLength() > tr3036::recordPath.width) return Tell("저장폴더의 경로가 너무 깁니다.\n더 짧은 경로를 선택해 주세요.");
    m_options.Set(tr3036::recordPath, chosen);
    SetRecordPath(m_line, chosen);
    ShowPlace(chosen);
}

void CESSetupFancy::Save() {
    if (!m_isLoaded) return;
    if (Place().IsEmpty()) return Tell("녹취저장위치 경로를 입력해주세요.");
    CString place = Place();
    place.Replace("\\", "/");
    m_options.Set(tr3036::recordPath, place);
    const auto change = [chosen = m_options](KeptRow& options) {
        constexpr Field fields[] = {tr3036::recordManual, tr3036::recordPart, tr3036::recordIo, tr3036::recordPath,
                                    tr3036::listenType};
        for (const Field field : fields) options.Set(field, chosen.Text(field));
    };
    m_recording.Save(change, [this, sent = m_options](const KeptRow& saved) {
        if (m_options == sent)
            ShowLoaded(saved);
        else
            m_saved = saved;  // the answer was late, and the user has gone on
        Tell("저장되었습니다.");
    });
}
