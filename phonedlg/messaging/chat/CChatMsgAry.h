#pragma once

#include "phonedlg/messaging/pictures.h"

// A message of a conversation.
struct CChatMsgAry {
    CString key{};  // on the server; what this window has just sent has none
    bool isFromPeer = false;
    CString sentAt{};  // yyyymmddhhmmss
    CString userName{}, text{};
    bool hasMore = false;     // the whole text and the pictures have to be asked for
    bool isAskedFor = false;  // they are on their way
    MessagePictures pictures{};
    bool isOnWebOnly = false;  // the pictures are shown by a web page

    CString BubbleText() const;
};
CChatMsgAry ReadChatMessage(const TrRow& row);  // of tr3034
bool HasArrived(const TrRow& row);
