#include "telephony/alert/naming.h"

#include "common/formatting.h"
#include "store/options/recording.h"
#include "store/users.h"
#include "uibase/dialog/LineOwner.h"

CString TitleOf(const CString& line, const CString& knownTo) {
    enum Title { Extension, Name, ExtensionAndName, NameAndExtension };
    const LineOwner owner = OwnerOf(line, knownTo);
    CString number = line;
    FormatPhoneNumber(number);
    if (!owner.extension.IsEmpty()) number = owner.extension;
    if (owner.name.IsEmpty()) return number;
    switch (GetPopupTitle(GetMainID())) {
        case Name: return owner.name;
        case ExtensionAndName: return number + " " + owner.name;
        case NameAndExtension: return owner.name + " " + number;
        default: return number;
    }
}
