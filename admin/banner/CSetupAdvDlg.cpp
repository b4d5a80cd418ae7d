#include "admin/banner/CSetupAdvDlg.h"

#include "platform/system/dialogs.h"
#include "platform/system/paths.h"
#include "transactions/notices.h"
#include "uibase/dialog/finished.h"

#include <fstream>

namespace {

enum Item { ChangeAddress = 4089, Address = 4090, ChangePicture = 4091, Path = 4092, ChooseButton = 4093, SaveButton = 4072 };

constexpr const char* pictureName = "wz_adv.gif";
constexpr struct { const char *ending, *folder; } scales[] = {{"", "Image"}, {".125", "Image/Img125"}, {".150", "Image/Img150"}};

const DialogForm& Form() {
    static const DialogForm form(
        "Pelta 광고 관리", 330, 52,
        {
            {ChangeAddress, 10, 10, 75, 15, Button(CheckButton, "Click시 URL변경")},
            {Address, 88, 10, 232, 15, TextField().With(EditSetLimitText, tr0003::address.width).With(EditSetReadOnly, 1)},
            {ChangePicture, 10, 27, 75, 15, Button(CheckButton, "광고 그림 변경")},
            {Path, 88, 27, 150, 15, TextLabel().With(LabelSetBorderStyle, LineLabelBorder)},
            {ChooseButton, 241, 27, 15, 15, Button(PushButton, "?").With(ButtonEnableWindow, 0)},
            {SaveButton, 279, 27, 41, 15, Becomes<CESFlatButton>("저장")},
        });
    return form;
}

// Every client opens it.
bool IsWebAddress(CString address) {
    address.MakeLower();
    return address.Find("http://") == 0 || address.Find("https://") == 0;
}

}  // namespace

const MessageTable& CSetupAdvDlg::Messages() const {
    using C = CSetupAdvDlg;
    static const MessageTable table = MessageTable::After(Table())
                                          .On(WM_SERVER_REPLY, 132, &C::OnPiece)
                                          .On(WM_SERVER_REPLY, 3, &C::OnAddress)
                                          .On(WM_BUTTON_CLICK, ChangeAddress, &C::OnTicked)
                                          .On(WM_BUTTON_CLICK, ChangePicture, &C::OnTicked)
                                          .On(WM_BUTTON_CLICK, ChooseButton, &C::ChoosePicture)
                                          .On(WM_BUTTON_CLICK, SaveButton, &C::Save);
    return table;
}

CSetupAdvDlg::CSetupAdvDlg(const CString& address) : AdminDialog(Form()), m_address(address) {
    m_address.Trim();
}

BOOL CSetupAdvDlg::OnInitDialog() {
    AdminDialog::OnInitDialog();
    ShowAddress();
    m_question.Ask(AddressRequest("1"));
    return TRUE;
}

void CSetupAdvDlg::ShowAddress() {
    EditSetWindowText(GetDlgItem(Address), m_address, 1);
}

bool CSetupAdvDlg::IsTicked(int item) const {
    return ButtonGetCurrentState(GetDlgItem(item)) != 0;
}

void CSetupAdvDlg::OnTicked() {
    EditSetReadOnly(GetDlgItem(Address), !IsTicked(ChangeAddress));
    ButtonEnableWindow(GetDlgItem(ChooseButton), IsTicked(ChangePicture));
}

void CSetupAdvDlg::ChoosePicture() {
    const CString filter = CString::Formatted("GIF 파일 (%s)|%s|", pictureName, pictureName);
    const CString path = AskFileToOpen(this, {.title = "화일 읽기", .filter = filter, .name = "", .defaultExtension = pictureName});
    if (path.IsEmpty()) return;
    if (FileNameOf(path) != pictureName) return Tell("화일 이름 오류");
    m_path = path;
    LabelSetText(GetDlgItem(Path), path, 1);
}

void CSetupAdvDlg::Save() {
    const CString typed = Control<CTypefieldMng>(Address).GetEditText().Trim();
    if (!IsTicked(ChangeAddress) && !IsTicked(ChangePicture)) return Tell("저장 할 항목이 없습니다");
    if (IsTicked(ChangeAddress) && typed == m_address) return Tell("URL 변경 사항이 없습니다");
    if (IsTicked(ChangeAddress) && !IsWebAddress(typed)) {
        Tell("http:// 또는 https://로 시작하는 주소를 입력하세요");
        GetDlgItem(Address)->SetFocus();
        return;
    }
    if (!IsTicked(ChangePicture)) return SaveAddress();
    if (!ReadPictures()) return;
    m_sent = 0;
    SendPiece(0);
}

bool CSetupAdvDlg::ReadPictures() {
    m_pictures.clear();
    for (const auto& [ending, folder] : scales) {
        std::ifstream file(DiskPath((m_path + ending).Text()), std::ios::binary);
        const std::string& picture =
            m_pictures.emplace_back(std::istreambuf_iterator<char>(file), std::istreambuf_iterator<char>());
        if (!picture.empty()) continue;
        Tell(CString::Formatted("%s%s 그림을 읽을 수 없습니다", m_path.IsEmpty() ? pictureName : m_path.GetString(), ending));
        return false;
    }
    return true;
}

void CSetupAdvDlg::SendPiece(int position) {
    const std::string& picture = m_pictures[m_sent];
    const std::string piece = picture.substr(static_cast<std::size_t>(position), static_cast<std::size_t>(tr0132::bytes.width));
    const int next = position + static_cast<int>(piece.size());
    TrRequest request(132, tr0132::length, m_hWnd);
    request.Text(trheader::followUp, position > 0 ? "1" : "0").Text(trheader::more, next < std::ssize(picture) ? "1" : "0");
    request.Number(tr0132::position, next)
        .Text(tr0132::kind, "clientimage")
        .Text(tr0132::mark, "N")
        .Text(tr0132::name, pictureName);
    request.Text(tr0132::folder, scales[m_sent].folder).Text(tr0132::sameFolder, scales[m_sent].folder);
    request.Number(tr0132::fileSize, static_cast<double>(picture.size())).Number(tr0132::count, static_cast<double>(piece.size()));
    request.Bytes(tr0132::bytes, piece);
    m_question.Ask(request);
}

void CSetupAdvDlg::OnPiece(const TrReply& reply) {
    if (!m_question.Accepts(reply)) return;
    const int next = reply.Number(tr0132::position);
    if (reply.Text(trheader::more) == "1" && next > 0 && next < std::ssize(m_pictures[m_sent])) return SendPiece(next);
    if (++m_sent < m_pictures.size()) return SendPiece(0);
    SaveAddress();
}

TrRequest CSetupAdvDlg::AddressRequest(const char* mode) const {
    TrRequest request(3, tr0003::length, m_hWnd);
    request.Text(tr0003::mode, mode).Text(tr0003::userKey, m_user.userKey.Text()).Text(tr0003::companyId, m_user.companyId.Text());
    return request;
}

// Both are saved by one record.
void CSetupAdvDlg::SaveAddress() {
    if (IsTicked(ChangeAddress)) return Send(Control<CTypefieldMng>(Address).GetEditText().Trim());
    m_latest.Read(AddressRequest("1"), [this](const TrReply& now) { Send(now.Text(tr0003::address)); });
}

void CSetupAdvDlg::Send(const CString& address) {
    TrRequest request = AddressRequest("2");
    request.Text(tr0003::one, "1").Text(tr0003::newPicture, IsTicked(ChangePicture) ? "Y" : "N");
    request.Text(tr0003::address, address);
    m_question.Change(request);
}

void CSetupAdvDlg::OnAddress(const TrReply& reply) {
    if (!m_question.Accepts(reply)) return;
    const bool wasSaved = m_question.Asked().Text(tr0003::mode) == "2";
    m_address = (wasSaved ? m_question.Asked() : TrRow(reply)).Text(tr0003::address).Trim();
    ShowAddress();
    if (wasSaved) Tell("정상처리 되었습니다");
}
