#include "main/CESMainDlg.h"
#include "main/functions/Function.h"
#include "store/Ledgerbase.h"

namespace {

bool HasSeveralLines() {
    return IsMultiLogin() != 0;
}

}  // namespace

const std::vector<FunctionGroup>& Functions() {
    static const std::vector<FunctionGroup> groups = {
        {"고객",
         {
             {.name = "주소록",
              .places = 0,
              .open = [](CESMainDlg& main, const Caller&) { main.ShowScreen(Screen::Phonebook); },
              .number = 3},
         }},
        {"프로그램",
         {
             {.name = "열기", .places = InTray, .open = [](CESMainDlg& main, const Caller&) { main.Open(); }},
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
