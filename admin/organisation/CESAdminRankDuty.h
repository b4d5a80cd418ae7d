#pragma once

#include "admin/AdminDialog.h"
#include "admin/organisation/OrganisationReader.h"
#include "uibase/dialog/CGridworkMng.h"

#include <map>

class CESAdminManager;

// The company's ranks and duties. Members carry the codes of their duties, so that a code keeps its meaning.
class CESAdminRankDuty : public AdminDialog {
public:
    explicit CESAdminRankDuty(CESAdminManager& chart);

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;
    void Close() override;  // IDOK when the server's lists may have changed

private:
    struct Entry {  // as the server has it; a new one has no code yet
        CString code{}, name{};
    };
    using Entries = std::vector<Entry>;
    static const Entry* Find(const Entries& entries, const Entry& wanted);  // by its code

    void Read(int grid, std::function<void(const Entries& now)> then, HoldReason reason = HoldReason::Saves);
    void Show(int grid, const Entries& now);  // but for what the user has typed
    void TellChanged(int grid, const Entries& now);
    void AddRow(int grid, const Entry& entry);
    void RemoveRow(int grid, int item);
    void Rename(int grid, int item, const CString& name);

    void Add(WPARAM button, LPARAM);
    void OnCell(WPARAM grid, LPARAM cell);
    void Save(int grid, int row);
    void SaveOver(int grid, int item, const CString& typed, const Entries& now);
    void Delete(int grid, int row);
    void Send(const char* mode, int grid, int item, const Entry& entry);
    TrRequest Request(const char* mode, int grid, const Entry& entry) const;

    void Exchange(int grid, int row, int other);
    void SendExchange(int grid, int item, int other);
    std::deque<TrRequest> ExchangeRequests(int grid, const Entry& one, const Entry& other);

    CString Typed(int grid, int row) const;
    bool IsUnsaved(int grid, int row) const;
    bool HasUnsaved() const override;
    Entry& At(int grid, int item) { return m_entries[grid][item]; }
    CGridworkMng& List(int grid) const { return Control<CGridworkMng>(grid); }

    std::map<int, Entries> m_entries;  // by their grids, and there as listed items
    std::map<int, int> m_highestCode;  // that was ever seen in a grid
    bool m_hasChanged = false;

    Saving m_saving{*this, Saving::Doubles};
    Saving m_exchanging{*this, Saving::Harmless};  // says who has which duty, whatever he had before
    Organisation m_organisation;                   // whose duties are exchanged
    OrganisationReader m_reader{m_saving, m_user.companyId.Text(), m_organisation};
};
