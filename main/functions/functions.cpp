#include "commondlg/Formbench.h"
#include "main/CESMainDlg.h"
#include "main/functions/opening.h"
#include "phonedlg/Callbench.h"
#include "store/Ledgerbase.h"
#include "transactions/companies.h"

namespace {

constexpr int ReceivedMessages = 2;

bool HasSeveralLines() {
    return IsMultiLogin() != 0;
}

bool IsOperator() {
    return std::atoi(GetCompanyID()) == operatorsCompany;
}

}  // namespace

const std::vector<FunctionGroup>& Functions() {
    static const std::vector<FunctionGroup> groups = {
        {"Pelta", {{.name = "열기", .places = InTray, .open = [](CESMainDlg& main, const Caller&) { main.Open(); }}}},
        {"전화",
         {
             {.name = "전화 걸기",
              .places = OnBar | InMenu | InTray | OnCaller,
              .open = Call,
              .picture = "main_call",
              .number = MainFunction::Call,
              .answer = CallNumber},
             {.name = "미르담",
              .places = OnBar | InMenu | InTray,
              .open = [](CESMainDlg& main, const Caller&) { main.SwitchLampPanel(); },
              .isOffered = Has<GetBLFUseFlag>,
              .picture = "main_lamps"},
             {.name = "3자 통화", .places = InMenu, .open = [](CESMainDlg&, const Caller&) { ShowThreeDlg(); }},
             {.name = "착신 전환", .places = InMenu | InTray, .open = [](CESMainDlg&, const Caller&) { ShowSwitchDlg(); }},
             {.name = "예약콜",
              .places = OnBar | InMenu | OnCaller,
              .open = [](CESMainDlg&, const Caller& caller) { ShowAlarmDlg(caller.name, caller.number, ""); },
              .isOffered = Has<GetUseReservationCall>,
              .picture = "main_reserved",
              .number = MainFunction::ReservedCall,
              .answer = AnswerReservedCall},
             {.name = "통화 내역", .places = InMenu | OnCaller, .open = ShowCallsWith},
             {.name = "통화 메모 내역", .places = InMenu, .open = [](CESMainDlg&, const Caller&) { ShowCallMemoList(); }},
             {.name = "콜백 내역",
              .places = InMenu,
              .open = [](CESMainDlg&, const Caller&) { ShowCallBackListDlg(); },
              .isOffered = Has<GetUseCallback>,
              .number = MainFunction::CallBack,
              .answer = CallBack},
             {.name = "예약콜 내역",
              .places = InMenu,
              .open = [](CESMainDlg&, const Caller&) { ShowAlarmListDlg(); },
              .isOffered = Has<GetUseReservationCall>},
         }},
        {"문자",
         {
             {.name = "문자 보내기",
              .places = OnBar | InMenu | InTray | OnCaller,
              .open = WriteMessage,
              .picture = "main_message",
              .number = MainFunction::WriteMessage,
              .answer = WriteMessageTo},
             {.name = "문자 다시 보내기",
              .places = 0,
              .open = WriteMessage,
              .number = MainFunction::Message,
              .answer = AnswerMessage},
             {.name = "단체 문자 보내기", .places = InMenu, .open = [](CESMainDlg&, const Caller&) { ShowMsgDlg("", "", ""); }},
             {.name = "문자 내역",
              .places = OnBar | InMenu | InTray,
              .open = [](CESMainDlg&, const Caller&) { ShowLetterListDlg(ReceivedMessages); },
              .picture = "main_messages",
              .number = MainFunction::MessageLists,
              .answer = [](CESMainDlg&, LPARAM list) { ShowLetterListDlg(static_cast<int>(list)); }},
             {.name = "문자 수신거부 고객",
              .places = InMenu,
              .open = [](CESMainDlg&, const Caller&) { ShowLetterRefListDlg(); },
              .isOffered = Has<GetUseLetterRefusal>},
         }},
        {"고객",
         {
             {.name = "주소록",
              .places = 0,
              .open = [](CESMainDlg& main, const Caller&) { main.ShowScreen(Screen::Phonebook); },
              .number = MainFunction::Phonebook},
             {.name = "고객정보",
              .places = OnCaller | OnDoubleClick,
              .open = OpenCustomerCard,
              .number = MainFunction::CustomerCard,
              .answer = AnswerCustomerCard},
             {.name = "고객 등록", .places = OnBar | InMenu, .open = OpenCustomerCard, .picture = "main_customer"},
             {.name = "고객정보 일괄 저장", .places = InMenu, .open = [](CESMainDlg&, const Caller&) { ShowLoadExcelDlg(); }},
             {.name = "상담 내역",
              .places = InMenu,
              .open = [](CESMainDlg&, const Caller&) { ShowCounselListDlg(); },
              .isOffered = Has<GetUseCounsel>},
             {.name = "상담관리 구분자",
              .places = InMenu,
              .open = [](CESMainDlg& main, const Caller&) { ShowCoundselKindDlg(&main); },
              .isOffered = Has<GetUseCounsel>},
         }},
        {"운영",
         {
             {.name = "부가서비스 조회",
              .places = InMenu,
              .open = [](CESMainDlg&, const Caller&) { ShowAddedServiceDlg(GetCompanyID()); },
              .isOffered = IsOperator},
         }},
        {"설정",
         {
             {.name = "자동문자 환경설정",
              .places = InMenu,
              .open = [](CESMainDlg&, const Caller&) { ShowAutoLetterOption(); },
              .isOffered = Has<GetUseAutoLetter>},
             {.name = "다솜벨 환경설정",
              .places = InMenu,
              .open = [](CESMainDlg&, const Caller&) { ShowAutoPavletOption(); },
              .isOffered = Has<GetUseAutoPavlet>},
             {.name = "웹연동 환경설정",
              .places = InMenu,
              .open = [](CESMainDlg&, const Caller&) { ShowWebLinkOption(); },
              .isOffered = Has<GetUseWebLink>},
             {.name = "미르담 환경설정",
              .places = InMenu,
              .open = [](CESMainDlg&, const Caller&) { ShowBLFSetup(); },
              .isOffered = Has<GetBLFUseFlag>},
             {.name = "녹취 다운로드 설정",
              .places = InMenu,
              .open = [](CESMainDlg&, const Caller&) { ShowDownSetup(); },
              .isOffered = Has<GetRecordType>},
         }},
        {"프로그램",
         {
             {.name = "회선 선택",
              .places = InMenu | InTray,
              .open = [](CESMainDlg& main, const Caller&) { main.ChooseLine(); },
              .isOffered = HasSeveralLines},
             {.name = "사용자 전환",
              .places = InMenu | InTray,
              .open = [](CESMainDlg& main, const Caller&) { main.LogInAnotherUser(); }},
             {.name = "비밀번호 변경", .places = InMenu, .open = [](CESMainDlg& main, const Caller&) { main.ChangePassword(); }},
             {.name = "다시 시작",
              .places = InMenu | InTray,
              .open = [](CESMainDlg& main, const Caller&) { main.RestartAsSameUser(Restart::SameUser); }},
             {.name = "종료", .places = InMenu | InTray, .open = [](CESMainDlg& main, const Caller&) { main.AskToEnd(); }},
         }},
    };
    return groups;
}
