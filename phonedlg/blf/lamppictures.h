#pragma once

#include "drawing/CMyImgSet.h"
#include "phonedlg/blf/lampcodes.h"

#include <map>

// The pictures of the panel's lamps and keys, each read once.
class LampPictures {
public:
    const CMyImgSet& operator[](const CString& name);  // "blf_call_in"
    const CMyImgSet& OfFace(LampFace face);
    const CMyImgSet& OfAbsence(int absence);  // 1 to 10

private:
    std::map<CString, CMyImgSet> m_sets;
};
