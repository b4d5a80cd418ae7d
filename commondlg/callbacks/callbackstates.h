#pragma once

#include "common/keys.h"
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

// A request that comes in while the pages are fetched moves the last one of each page to the next, where it is listed again.
class CallbackPages {
public:
    static constexpr int size = 20;

    void Begin() { m_keys.clear(); }
    // Leaves what is new. False: no page follows, as this one isn't full, or has nothing new.
    bool Take(std::vector<TrRow>& page) {
        const bool isFull = page.size() == size;
        std::erase_if(page, [this](const TrRow& row) { return !m_keys.insert(row.Text(tr3020::request::key)).second; });
        return isFull && !page.empty();
    }

private:
    std::set<CString, KeyOrder> m_keys;
};

inline void AddRequests(const std::vector<TrRow>& page, std::vector<std::string>& requests, CGridworkMng& list) {
    for (const TrRow& row : page) requests.emplace_back(row.Bytes({0, tr3020::reply::requests.rowLength}));
    list.AddRows(page);
}

// What the window that calls back tells by WM_OPEN_FUNCTION, for a list and its requests. False: the list has to be fetched anew.
inline bool TakeCallbackState(std::vector<std::string>& requests, CGridworkMng& list, WPARAM what, LPARAM key) {
    if (LOWORD(static_cast<LPARAM>(what)) != 0) return false;
    const CString state = CString::Formatted("%d", HIWORD(static_cast<LPARAM>(what)));
    for (std::size_t i = 0; i < requests.size(); ++i) {
        if (!SameKey(TrRow(requests[i]).Text(tr3020::request::key), reinterpret_cast<const char*>(key))) continue;
        TrWriter(requests[i].data(), static_cast<int>(requests[i].size())).Text(tr3020::request::state, state);
        list.SetRow(static_cast<int>(i), TrRow(requests[i]));
        GridworkRedrawItems(list);
    }
    return true;
}
