/*
 * Shows the banner's address, and lets the user replace the address, the picture or both. Save
 * checks what is ticked and gathers it in a Change. Pictures go first, piece by piece, each piece
 * sent from the answer to the one before. The address record goes last, because it also tells that
 * there is a new picture. A step that doesn't end with Done stops the chain, so the record isn't
 * sent after a failed upload.
 */
#include "admin/banner/CSetupAdvDlg.h"

#include "platform/system/dialogs.h"
#include "platform/system/paths.h"
#include "transactions/notices.h"
#include "uibase/dialog/finished.h"
#include "uibase/requests/BannerAddress.h"

#include <fstream>

namespace {

enum Item { ChangeAddress = 4089, Address = 4090, ChangePicture = 4091, Path = 4092, ChooseButton = 4093, SaveButton = 4072 };

constexpr const char* pictureName = "wz_adv.gif";
// The ending is put after the whole chosen path, so wz_adv.gif has wz_adv.gif.125 and
// wz_adv.gif.150 beside it. The order matters: ReadPictures fills Change::pictures in it, and
// SendPiece takes the folder by the same index.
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

// Every user's browser opens the address, so nothing else may stand there.
bool IsWebAddress(CString address) {
    address.MakeLower();
    return address.Find("http://") == 0 || address.Find("https://") == 0;
}

}  // namespace

const MessageTable& CSetupAdvDlg::Messages() const {
    using C = CSetupAdvDlg;
    static const MessageTable table = MessageTable::After(Table())
                                          .On(WM_BUTTON_CLICK, ChangeAddress, &C::OnTicked)
                                          .On(WM_BUTTON_CLICK, ChangePicture, &C::OnTicked)
                                          .On(WM_BUTTON_CLICK, ChooseButton, &C::ChoosePicture)
                                          .On(WM_BUTTON_CLICK, SaveButton, &C::Save);
    return table;
}

CSetupAdvDlg::CSetupAdvDlg(const CString& address) : AdminDialog(Form()), m_address(address) {
    // Typed() trims as well. With a space left here, HasUnsaved would report a change in a window
    // that nobody has touched.
    m_address.Trim();
}

BOOL CSetupAdvDlg::OnInitDialog() {
    AdminDialog::OnInitDialog();
    // The address that the caller passed stands there until the server's answer replaces it.
    ShowAddress();
    const auto show = [this](const TrReply& now) {
        m_address = ReadBannerAddress(now, m_address);
        ShowAddress();
    };
    m_saving.Look(BannerAddressRequest(m_user, nullptr), show, HoldReason::Loads, Saving::IsBlank);
    return TRUE;
}

void CSetupAdvDlg::ShowAddress() {
    PutText(Address, m_address);
}

CString CSetupAdvDlg::Typed() const {
    return TypedText(Address).Trim();
}

bool CSetupAdvDlg::IsTicked(int item) const {
    return ButtonGetCurrentState(GetDlgItem(item)) != 0;
}

// Taking a tick away locks the field but leaves the typed text in it, so HasUnsaved still counts
// that text as a change.
void CSetupAdvDlg::OnTicked() {
    EditSetReadOnly(GetDlgItem(Address), !IsTicked(ChangeAddress));
    EnableControl(ChooseButton, IsTicked(ChangePicture));
}

void CSetupAdvDlg::ChoosePicture() {
    const CString filter = CString::Formatted("GIF 파일 (%s)|%s|", pictureName, pictureName);
    const CString path = AskFileToOpen(this, {.title = "화일 읽기", .filter = filter, .name = "", .defaultExtension = pictureName});
    // An empty path leaves the earlier choice as it was. The file is only named here; Save reads
    // it.
    if (path.IsEmpty()) return;
    if (FileNameOf(path) != pictureName) return Tell("화일 이름 오류");
    m_path = path;
    PutText(Path, path);
}

// With both boxes ticked, the address must be new and valid too, or the picture isn't sent either.
// With only the address ticked, the record goes out at once, without pictures.
void CSetupAdvDlg::Save() {
    const CString typed = Typed();
    if (!IsTicked(ChangeAddress) && !IsTicked(ChangePicture)) return Tell("저장 할 항목이 없습니다");
    if (IsTicked(ChangeAddress) && typed == m_address) return Tell("URL 변경 사항이 없습니다");
    if (IsTicked(ChangeAddress) && !IsWebAddress(typed)) {
        Tell("http:// 또는 https://로 시작하는 주소를 입력하세요");
        GotoDlgCtrl(GetDlgItem(Address));
        return;
    }
    Change change;
    if (IsTicked(ChangeAddress)) change.address = typed;
    if (!IsTicked(ChangePicture)) return SaveAddress(change);
    change.pictures = ReadPictures();
    if (!change.pictures.empty()) SendPiece(change, 0, 0);
}

// Reads the files of all scales before the first piece is sent, so a missing one can't leave the
// server with half a set. An empty file counts as unreadable.
std::vector<std::string> CSetupAdvDlg::ReadPictures() const {
    std::vector<std::string> pictures;
    for (const auto& [ending, folder] : scales) {
        std::ifstream file(DiskPath((m_path + ending).Text()), std::ios::binary);
        pictures.emplace_back(std::istreambuf_iterator<char>(file), std::istreambuf_iterator<char>());
        if (!pictures.back().empty()) continue;
        Tell(CString::Formatted("%s%s 그림을 읽을 수 없습니다", m_path.IsEmpty() ? pictureName : m_path.GetString(), ending));
        return {};
    }
    return pictures;
}

// The server says how far it has got, and when it has all of a picture.
void CSetupAdvDlg::SendPiece(const Change& change, std::size_t index, int position) {
    // The position is the number of bytes the server already has, while the request carries the
    // position after this piece. If a piece held 1000 bytes, a picture of 2500 would go with
    // positions 1000, 2000 and 2500, "more" 1, 1 and 0, and "follow-up" 0, 1 and 1.
    const std::string& picture = change.pictures[index];
    const std::string piece = picture.substr(static_cast<std::size_t>(position), static_cast<std::size_t>(tr0132::bytes.width));
    const int end = position + static_cast<int>(piece.size());
    TrRequest request(132, tr0132::length, nullptr);
    request.Text(trheader::followUp, position > 0 ? "1" : "0").Text(trheader::more, end < std::ssize(picture) ? "1" : "0");
    request.Number(tr0132::position, end).Text(tr0132::kind, "clientimage").Text(tr0132::mark, "N").Text(tr0132::name, pictureName);
    request.Text(tr0132::folder, scales[index].folder).Text(tr0132::sameFolder, scales[index].folder);
    request.Number(tr0132::fileSize, static_cast<double>(picture.size())).Number(tr0132::count, static_cast<double>(piece.size()));
    request.Bytes(tr0132::bytes, piece);
    // The answer comes after this call has returned, so the lambda holds its own copy of the
    // change instead of a reference.
    m_saving.Send({request}, [this, change, index](SaveEnd end, const SavedRequests& saved) {
        if (end != SaveEnd::Done) return;
        const TrReply& answer = saved.front().answer;
        const int next = answer.Number(tr0132::position);
        // The server's position is used only inside the picture, since substr throws beyond the
        // end. Otherwise the next scale follows, and after the last one the address record.
        if (answer.Text(trheader::more) == "1" && next > 0 && next < std::ssize(change.pictures[index]))
            SendPiece(change, index, next);
        else if (index + 1 < change.pictures.size())
            SendPiece(change, index + 1, 0);
        else
            SaveAddress(change);
    });
}

// The record that announces a new picture has the address too, so an unchanged one is sent along.
void CSetupAdvDlg::SaveAddress(const Change& change) {
    const bool hasNewPicture = !change.pictures.empty();
    if (change.address) return Send(*change.address, hasNewPicture);
    // The address is asked for anew, so that one saved elsewhere since this window opened isn't
    // overwritten by the older one shown here.
    const auto send = [this, hasNewPicture](const TrReply& now) {
        // If neither the window nor the server has an address, the record would go out with an
        // empty one, so the user has to type it.
        const bool isUnknown = m_address.IsEmpty() && now.Bytes(tr0003::address).empty();
        if (isUnknown) return Tell("지금의 URL을 확인할 수 없습니다.\r\nURL도 함께 입력해 저장해 주세요.");
        Send(ReadBannerAddress(now, m_address), hasNewPicture);
    };
    m_saving.Look(BannerAddressRequest(m_user, nullptr), send, HoldReason::Saves, Saving::IsBlank);
}

void CSetupAdvDlg::Send(const CString& address, bool hasNewPicture) {
    TrRequest request = BannerAddressRequest(m_user, nullptr);
    request.Text(tr0003::mode, "2").Text(tr0003::one, "1").Text(tr0003::newPicture, hasNewPicture ? "Y" : "N");
    request.Text(tr0003::address, address);
    m_saving.Send({request}, [this, address](SaveEnd end, const SavedRequests&) {
        if (end != SaveEnd::Done) return;
        // This must be asked before m_address changes, as HasUnsaved compares the field with it.
        // If only a picture was saved and the field is untouched, the field now shows the address
        // that was sent. What the user has typed in the meantime stays.
        const bool isUntouched = !HasUnsaved();
        m_address = address;
        if (isUntouched) ShowAddress();
        Tell("정상처리 되었습니다");
    });
}
