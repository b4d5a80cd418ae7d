#pragma once

class CESMainDlg;
struct ServerEvent;

// Asks for the result of an own call, or keeps the usual one, when the user wants it.
void AskForResult(CESMainDlg& main, const ServerEvent& event);
