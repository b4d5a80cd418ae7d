#pragma once

#include "admin/AdminDialog.h"
#include "uibase/dialog/CGridworkMng.h"
#include "uibase/requests/LatestData.h"
#include "uibase/requests/PendingReply.h"
#include "uibase/requests/RequestSeries.h"

#include <map>

class CESAdminManager;

// The company's ranks and duties. Members carry the codes of their duties, so that a code keeps its meaning.
class CESAdminRankDuty : public AdminDialog {
public:
    explicit CESAdminRankDuty(CESAdminManager& chart);

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;
    void Close() override;  // IDOK when the server's lists have changed

private:
    struct Entry {  // as the server has it; a new one has no code yet
        CString code{}, name{};
    };

    void Read(int grid, std::function<void(const TrRow&)> take, std::function<void()> then);
    void Show(int grid, std::function<void()> then = nullptr);
    void AddRow(int grid, const Entry& entry);
    void Add(WPARAM button, LPARAM);
    void OnCell(WPARAM grid, LPARAM cell);
    void Save(int grid, int row);
    void Delete(int grid, int row);
    void Send(const char* mode, int grid, int item, const Entry& entry);
    TrRequest Request(const char* mode, int grid, const Entry& entry) const;
    void OnSaved(const TrReply& reply);
    void RemoveRow(int grid, int item);

    void Exchange(int grid, int row, int other);
    void SendExchange();
    std::deque<TrRequest> ExchangeNames();
    void OnPartExchanged(const TrReply&) { m_isPartExchanged = true; }
    void OnExchanged(SeriesEnd end);

    CString Typed(int grid, int row) const;
    bool IsUnsaved(int grid, int row) const;
    bool HasUnsaved() const override;
    Entry& At(int grid, int item) { return m_entries[grid][item]; }
    CGridworkMng& List(int grid) const { return Control<CGridworkMng>(grid); }

    static constexpr int none = -1;

    CESAdminManager& m_chart;
    std::map<int, std::vector<Entry>> m_entries;  // by their grids, and there as listed items
    std::map<int, int> m_highestCode;             // that was ever seen in a grid
    int m_sent = none;                            // the item that was saved last
    bool m_hasChanged = false;
    LatestData m_latest{*this};
    PendingReply m_saving{*this};

    struct {
        int grid = 0, item = none, other = none;
    } m_exchanged;
    bool m_isPartExchanged = false;  // at the server
    RequestSeries m_exchanging{*this, &CESAdminRankDuty::OnExchanged, &CESAdminRankDuty::OnPartExchanged};
};
