/*
 * Loads button pictures by name on first use and keeps them in m_sets. Faces and absences are
 * turned into names and go through the same operator.
 */
#include "phonedlg/blf/lamppictures.h"

#include "common/screen.h"

const CMyImgSet& LampPictures::operator[](const CString& name) {
    // A map's entries don't move when others are added, so references returned earlier stay valid.
    const auto [set, isNew] = m_sets.try_emplace(name);
    if (isNew) {
        const auto file = [&](const char* ending) { return ImageForScreen(name + ending); };
        // Find gives 0 only for names that begin so; these have a fourth picture of their own.
        const bool isAbsence = name.Find("blf_lamp_away") == 0;
        set->second.LoadButtonImages(file("_d.bmp"), file("_d.bmp"), file("_o.bmp"), file(isAbsence ? "_x.bmp" : "_d.bmp"));
    }
    return set->second;
}

const CMyImgSet& LampPictures::OfFace(LampFace face) {
    switch (face) {
        case LampFace::Rings: return (*this)["blf_call_in"];
        case LampFace::Dials: return (*this)["blf_call_out"];
        case LampFace::TalksToCaller: return (*this)["blf_call_ing_in"];
        case LampFace::TalksToCalled: return (*this)["blf_call_ing_out"];
        case LampFace::LoggedOut: return (*this)["blf_call_logout"];
        case LampFace::Away: return OfAbsence(awayWithoutReason);
        // Idle and Same both come here, so a caller that wants to keep the old picture must test
        // for Same first.
        default: return (*this)["blf_call_stanby"];
    }
}

const CMyImgSet& LampPictures::OfAbsence(int absence) {
    return (*this)[CString::Formatted("blf_lamp_away%d", absence)];
}
