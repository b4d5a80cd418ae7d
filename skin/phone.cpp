#include "skin/images.h"
#include "skin/shapes.h"

namespace skin {
namespace {

// The frame is drawn in nine parts, so only its corners and edges count.
Image Body() {
    constexpr double width = 90, height = 190, shade = 6, corner = 20;
    Shapes shapes;
    for (double edge = 0; edge < shade; ++edge) {
        Shape veil = Box(edge, edge, width - edge, height - edge, 0, corner + shade - edge);
        veil.cover = 0.035;
        shapes.push_back(veil);
    }
    shapes.push_back(Box(shade, shade - 2, width - shade, height - shade - 2, deepBlue, corner));
    shapes.push_back(Box(shade + 1, shade - 1, width - shade - 1, height - shade - 3, blue, corner - 1));
    return {.name = "BG_Phone.png", .width = width, .height = height, .ground = 0, .shapes = shapes, .blends = true};
}

Shapes Book(COLORREF colour) {
    return Shapes{Box(8, 6, 23, 24, colour, 2),
                  Box(10, 8, 21, 22, white, 1),
                  Disc({15.5, 12.5}, 2.3, colour),
                  Arc({15.5, 20}, 3.4, 180, 360, 2, colour),
                  Line({{6.5, 10}, {9, 10}}, 1.6, colour),
                  Line({{6.5, 15}, {9, 15}}, 1.6, colour),
                  Line({{6.5, 20}, {9, 20}}, 1.6, colour)};
}

Shapes Record(COLORREF colour) {
    return Shapes{Arc({15, 15}, 8.4, 0, 360, 1.8, colour), Line({{15, 10}, {15, 15.4}, {18.6, 17.4}}, 1.8, colour)};
}

using Sign = Shapes (*)(COLORREF colour);

void AddButton(std::vector<Image>& images, const std::string& name, double size, Sign sign, COLORREF ground, COLORREF colour,
               COLORREF hovered, COLORREF pressed) {
    struct Look {
        const char* ending;
        COLORREF face;
    };
    for (const Look look : {Look{"_default", ground}, {"_hover", hovered}, {"_action", pressed}})
        images.push_back(
            {name + look.ending + ".bmp", size, size, ground, Shapes{Box(0, 0, size, size, look.face, 5)} + sign(colour), true});
}

void AddKey(std::vector<Image>& images, const char* sign, const std::string& name) {
    const auto key = [&](const char* ending, COLORREF face, COLORREF colour) {
        images.push_back(
            {"btn_" + name + ending, 40, 40, white, {Disc({20, 20}, 19, face), Text(sign, {20, 20}, 13, colour)}, true});
    };
    key("_Default.bmp", light, ink);
    key("_hover.bmp", RGB(208, 232, 240), deepBlue);
}

void AddCaptioned(std::vector<Image>& images, const std::string& name, const char* caption, COLORREF face, COLORREF hovered,
                  COLORREF colour) {
    const auto button = [&](const char* ending, COLORREF ground) {
        images.push_back(
            {name + ending, 112, 24, white, {Box(0, 0, 112, 24, ground, 12), Text(caption, {56, 12}, 9, colour)}, true});
    };
    button("_default.bmp", face);
    button("_hover.bmp", hovered);
}

// The customer's phone with the message that he gets when his call is handed back.
Image HandBackExample() {
    constexpr double width = 213, height = 373, step = 18;
    constexpr const char* lines[] = {"안녕하세요.",
                                     "방금 통화 진행 한",
                                     "Pelta의 가나다 사원입니다.",
                                     "돌려주기 중 통화가 강제",
                                     "종료될 경우 070-1234-5678",
                                     "혹은 아래 영업자의 번호로",
                                     "연락 바랍니다.",
                                     "",
                                     "안녕하세요.",
                                     "영업3팀 라마바 대리입니다.",
                                     "문의사항이 있으신 경우",
                                     "010-1234-9875 로",
                                     "연락 부탁드립니다."};
    Shapes shapes = Frame(2, 2, width - 2, height - 2, pale, ink, 18) + Frame(10, 34, width - 10, height - 34, white, white) +
                    Shapes{Box(86, 16, width - 86, 20, grey, 2), Disc({width / 2, height - 18}, 9, grey),
                           Text("070-1234-5678", {width / 2, 50}, 9, ink), Box(16, 64, width - 16, height - 48, light, 8)};
    for (double y = 80; const char* line : lines) {
        shapes.push_back(Text(line, {width / 2, y}, 8, ink));
        y += step;
    }
    return {"blf_automsg_example.jpg", width, height, white, shapes, true};
}

}  // namespace

std::vector<Image> DialPad() {
    std::vector<Image> images;
    for (const char* digit : {"0", "1", "2", "3", "4", "5", "6", "7", "8", "9", "#"}) AddKey(images, digit, digit);
    AddKey(images, "*", "+");
    return images;
}

std::vector<Image> PhoneWindows() {
    std::vector<Image> images = {
        Body(), HandBackExample(), {"phone_home.bmp", 84, 5, blue, {Box(0, 0, 84, 5, RGB(152, 206, 220), 2.5)}, true}};
    const auto close = [](COLORREF colour) { return Cross({11, 11}, 8.5, colour, 1.7); };
    AddButton(images, "phone_close", 22, close, blue, white, RGB(66, 156, 180), deepBlue);
    AddButton(images, "phone_addr", 30, Book, light, ink, RGB(215, 234, 240), RGB(190, 220, 230));
    AddButton(images, "phone_record", 30, Record, light, ink, RGB(215, 234, 240), RGB(190, 220, 230));
    AddCaptioned(images, "btn_call", "전화 걸기", green, RGB(30, 122, 70), white);
    AddCaptioned(images, "btn_send_sms", "문자 발송", green, RGB(30, 122, 70), white);
    AddCaptioned(images, "btn_msg_send", "문자 발송", light, RGB(215, 234, 240), ink);
    AddCaptioned(images, "switch_reg", "착신전환 등록", blue, deepBlue, white);
    AddCaptioned(images, "switch_unreg", "착신전환 해제", light, RGB(215, 234, 240), ink);
    AddCaptioned(images, "three_close", "닫기", light, RGB(215, 234, 240), ink);
    return images;
}

}  // namespace skin
