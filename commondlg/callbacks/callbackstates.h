#pragma once

#include "transactions/callbacks.h"
#include "transactions/TrWriter.h"
#include "uibase/dialog/CGridworkMng.h"

#include <algorithm>
#include <set>

// What becomes of calls back that were asked for, as lists show it.
struct CallbackState {
    const char* code;
    const char* name;
    COLORREF colour;
};
constexpr COLORREF waits = RGB(0, 64, 0), isDone = RGB(12, 19, 197);
constexpr CallbackState callbackStates[] = {
    {"0", "미처리", waits}, {"2", "1차처리", waits}, {"1", "완료", isDone}, {"3", "취소처리", waits}};

inline GridValue CallbackStateOf(const TrRow& request) {
    const CString code = request.Text(tr3020::request::state);
    const auto* state = std::ranges::find_if(callbackStates, [&](const CallbackState& each) { return code == each.code; });
    return state == std::end(callbackStates) ? GridValue() : GridValue(state->name, state->colour);
}

// Who asks while pages are being fetched moves others to the next one, where they come again.
inline void AddNew(std::vector<TrRow> page, std::vector<std::string>& requests, CGridworkMng& list) {
    std::set<CString> listed;
    for (const std::string& request : requests) listed.insert(TrRow(request).Text(tr3020::request::key));
    std::erase_if(page, [&](const TrRow& row) { return listed.contains(row.Text(tr3020::request::key)); });
    for (const TrRow& row : page) requests.emplace_back(row.Bytes({0, tr3020::reply::requests.rowLength}));
    list.AddRows(page);
}

// What the window that calls back tells by WM_OPEN_FUNCTION, for a list and its requests. False: the list has to be fetched anew.
inline bool TakeCallbackState(std::vector<std::string>& requests, CGridworkMng& list, WPARAM what, LPARAM key) {
    if (LOWORD(static_cast<LPARAM>(what)) != 0) return false;
    const CString state = CString::Formatted("%d", HIWORD(static_cast<LPARAM>(what)));
    for (std::size_t i = 0; i < requests.size(); ++i) {
        if (TrRow(requests[i]).Text(tr3020::request::key) != reinterpret_cast<const char*>(key)) continue;
        TrWriter(requests[i].data(), static_cast<int>(requests[i].size())).Text(tr3020::request::state, state);
        list.SetRow(static_cast<int>(i), TrRow(requests[i]));
        GridworkRedrawItems(list);
    }
    return true;
}
