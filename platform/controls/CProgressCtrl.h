#pragma once

#include "platform/window/CWnd.h"

constexpr UINT PBM_SETPOS = 0x402;      // position; the one before
constexpr UINT PBM_SETRANGE32 = 0x406;  // from, to
constexpr UINT PBM_GETRANGE = 0x407;    // whether the start of it, else the end
constexpr UINT PBM_GETPOS = 0x408;

// How far something has come.
class CProgressCtrl : public CWnd {  // "msctls_progress32"
public:
    BOOL Create(DWORD style, const RECT& rect, CWnd* parent, UINT id);
    void SetRange32(int from, int to);
    void GetRange(int& from, int& to) const;
    int SetPos(int position);  // kept within the range; the position before
    int GetPos() const;
};
