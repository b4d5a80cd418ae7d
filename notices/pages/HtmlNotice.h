#pragma once

#include "transactions/notices.h"
#include "transactions/TrRow.h"

// A notice that is a web page, as the server lists it.
struct HtmlNotice {
    CString key{}, from{}, to{}, title{}, link{}, extension{};

    HtmlNotice() = default;
    explicit HtmlNotice(const TrRow& row)
        : key(row.Text(tr9012::notice::key)),
          from(row.Text(tr9012::notice::from)),
          to(row.Text(tr9012::notice::to)),
          title(row.Text(tr9012::notice::title).Trim()),
          link(row.Text(tr9012::notice::link).Trim()),
          extension(row.Text(tr9012::notice::extension).Trim()) {}
    bool operator==(const HtmlNotice&) const = default;
};
