#pragma once

class CESMainDlg;
struct ServerEvent;

// The result of an own call: the user is asked for it, or wants the usual one kept.
void AskForResult(CESMainDlg& main, const ServerEvent& event);
void KeepUsualResult(CESMainDlg& main, const ServerEvent& event);
