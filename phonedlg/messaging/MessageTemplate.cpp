/*
 * Turns a row of the server's list into a template, and a template into the request that stores or
 * deletes it. One transaction serves for adding, changing and deleting, told apart by its action
 * field.
 */
#include "phonedlg/messaging/MessageTemplate.h"

#include "phonedlg/messaging/messagetext.h"
#include "store/records.h"
#include "transactions/messages.h"

MessageTemplate ReadTemplate(const TrRow& row) {
    using namespace tr3003::row;
    return {row.Text(tr3003::row::key), row.Text(title), row.Text(text), ReadPictures(row, imageCount, firstImage)};
}

// Builds on DeleteRequest for the user and the key, then writes the action again: "1" for a new
// template, whose key is filled with zeros, or "2" for a kept one. Without that second write the
// request would delete.
TrRequest SaveRequest(const MessageTemplate& kept, const _ESUserInfo& user) {
    const bool isNew = kept.key.IsEmpty();
    TrRequest request = DeleteRequest(isNew ? CString('0', tr3004::key.width) : kept.key, user);
    request.Text(tr3004::action, isNew ? "1" : "2").Text(tr3004::title, kept.title).Text(tr3004::text, kept.text);
    request.Number(tr3004::kind, static_cast<int>(KindOf(kept.text, !kept.pictures.empty())));
    WritePictures(request, tr3004::imageCount, tr3004::firstImage, kept.pictures);
    return request;
}

TrRequest DeleteRequest(const CString& key, const _ESUserInfo& user) {
    TrRequest request(3004, tr3004::length, nullptr);
    request.Text(tr3004::companyId, user.companyId.Text()).Text(tr3004::userId, user.userId.Text());
    request.Text(tr3004::key, key).Text(tr3004::action, "3");
    return request;
}
