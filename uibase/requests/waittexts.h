#pragma once

// What the user is told of a server that doesn't answer.
namespace waittexts {

constexpr const char* noConnection = "서버와 연결이 끊겨 처리하지 못했습니다.\n다시 연결되면 한 번 더 시도해 주세요.";
constexpr const char* noAnswer = "서버 응답이 없습니다";
constexpr const char* noAnswerToChange = "서버 응답이 없습니다\n이미 처리되었을 수 있습니다. 응답이 늦게 오면 그때 반영됩니다.";
constexpr const char* lostDuringChange =
    "서버와 연결이 끊겼습니다.\n이미 처리되었을 수 있으니, 다시 연결되면 확인한 다음 저장해 주세요.";
constexpr const char* goesOnLater = "서버와 연결이 끊겼습니다.\n다시 연결되면 이어서 저장합니다.";
constexpr const char* savedBefore = "앞서 보낸 내용은 저장되었습니다.\n그 뒤에 바꾼 내용은 다시 저장해 주세요.";
constexpr const char* changesAgain =
    "앞서 보낸 요청의 응답이 아직 없습니다. 이미 처리되었을 수 있으며,\n다시 보내면 두 번 처리될 수 있습니다.\n그래도 "
    "보내시겠습니까?";

}  // namespace waittexts
