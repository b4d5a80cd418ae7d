#pragma once

#include "transactions/layout.h"

// The installation's files as the server has them. A follow-up request also gives back the group's or file's name.
// Besides 0, this result is a success.
constexpr int updateAlsoGood = 999999;

namespace updatefile {  // also a value in the version files
constexpr int length = 93;
constexpr Field kind{0, 1};  // 'N' a plain file, 'Y' a zip archive of one file
constexpr Field version{1, 11}, fileKey{12, 20}, folder{32, 13}, name{45, 48};
}  // namespace updatefile

namespace tr0120 {  // the groups of files
constexpr int length = 164;
constexpr NextBlock next{{130, 10}};
constexpr Field name{140, 24};  // "clientgroup"
constexpr RowBlock groups{{164, 2}, 166, updatefile::length};
}  // namespace tr0120

namespace tr0130 {  // the files of a group
constexpr int length = 164;
constexpr NextBlock next{{130, 10}};
constexpr Field group{140, 24};
constexpr RowBlock files{{164, 2}, 166, updatefile::length};
}  // namespace tr0130

namespace tr0131 {  // a piece of a file
constexpr int length = 208;
constexpr NextBlock next{{130, 78}};
constexpr Field position{130, 10};  // the server's own; comes back with the next request
constexpr Field fileKey{140, 20}, name{160, 48};
namespace reply {
constexpr Field fileSize{208, 9}, size{217, 5};
constexpr int data = 222;
}  // namespace reply
}  // namespace tr0131
