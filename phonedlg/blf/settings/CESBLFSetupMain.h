#pragma once

#include "store/users.h"
#include "uibase/dialog/choices.h"
#include "uibase/requests/LampOptions.h"
#include "uibase/requests/Saving.h"

#include <deque>

// The settings of the busy-lamp panel: what all of it does, its lines, its speed-dial keys, and what a manager sets for the
// company.
class CESBLFSetupMain : public CESBaseDlgEx {
public:
    explicit CESBLFSetupMain(CWnd* parent = nullptr);
    bool HasUnsaved() const override;

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    struct Chosen : LampOptions {
        FixedText<1> shape{"0"}, keyMenu{"0"};
    };

    void Load(std::deque<TrRequest> requests);
    std::vector<CString> Written() const;  // a text for each tab; the first has the common options, too
    void Save(const std::deque<TrRequest>& requests, std::function<void()> then);
    void SaveMinutes();
    void Show(const TrReply& reply);
    void ShowMinutes(const TrReply& reply);
    void ShowCommon(const LampOptions& common);
    void ShowShape(const TrReply& reply);

    void OnButton(WPARAM id, LPARAM);
    void OnLampsTyped();
    void OnTab(WPARAM, LPARAM tab);
    void AllowShape();
    bool IsBar() const { return !(m_chosen.shape == "0"); }
    int MostLampsInRow() const;
    int TypedNumber(int item) const;

    void SavePage();
    bool HasLampsInRow();
    TrRequest Options(const char* mode, const char* subject) const;
    LampOptions ChosenCommon() const;
    TrRequest CommonOptions() const;
    TrRequest ShapeOptions() const;
    TrRequest KeyOptions() const;
    TrRequest MinutesRequest(const char* mode) const;

    void ChooseLines();
    void ChooseKeys();
    void ShowSharingCompanies();
    void ShareLines();
    void SetReasons();
    void SetHandBackMessage();

    _ESUserInfo m_mainUser;  // whose panel it is
    Chosen m_chosen{LampOptions::Kept()};
    Choices<Chosen> m_choices;
    bool m_isLoaded = false;
    std::vector<CString> m_settled;  // what was written when it was loaded or saved
    Saving m_saving{*this, Saving::Harmless, GetMainID()};
    Saving m_companysSaving{*this, Saving::Doubles, GetMainID()};
};
