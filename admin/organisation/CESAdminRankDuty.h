#pragma once

#include "admin/AdminDialog.h"
#include "uibase/dialog/CGridworkMng.h"
#include "uibase/requests/PendingReply.h"

#include <map>

// The company's ranks and duties. Members carry their codes, so that a code keeps its meaning.
class CESAdminRankDuty : public AdminDialog {
public:
    explicit CESAdminRankDuty(CWnd* parent);

    bool MayClose() override;

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;
    void Close() override;  // IDOK when the server's lists have changed

private:
    using Names = std::map<int, CString>;  // by their codes

    void Load(const char* list);
    void OnNames(const TrReply& reply);
    void Add(WPARAM button, LPARAM);
    void OnCell(WPARAM grid, LPARAM cell);
    void Save(int grid, int row);
    void Delete(int grid, int row);
    void Send(const char* mode, int grid, int code, const CString& name);
    void OnSaved(const TrReply& reply);
    void AddRow(int grid, int code, const CString& name);
    void RemoveRow(int grid, int code);
    bool HasUnsaved() const;
    CGridworkMng& List(int grid) const { return Control<CGridworkMng>(grid); }

    std::map<int, Names> m_saved;  // by their grids
    bool m_hasChanged = false;
    PendingReply m_question{*this}, m_saving{*this};
};
