#include "skin/images.h"
#include "skin/shapes.h"

namespace skin {
namespace {

constexpr double width = 400, height = 440, band = 132, left = 48, right = 352, corner = 8;

Shapes InputBox(double top, const char* label, double labelMiddle) {
    return Frame(left, top, right, top + 40, pale, white, 4) + Shapes{Text(label, {labelMiddle, top + 20}, 9, grey)};
}

Image Window() {
    Shapes shapes = {Box(0, 0, width, height, pale, corner), Box(1, 1, width - 1, height - 1, white, corner - 1),
                     Box(0, 0, width, band, blue, corner), Box(0, corner, width, band, blue)};
    shapes = shapes + Shapes{Text("Pelta", {width / 2, 56}, 27, white)};
    shapes = shapes + InputBox(152, "아이디", 80) + InputBox(204, "비밀번호", 86);
    shapes = shapes +
             Shapes{Box(left, 362, right, 363, RGB(228, 232, 235)), Box(150, 384, 151, 396, pale), Box(250, 384, 251, 396, pale)};
    return {"login.bmp", width, height, blue, std::move(shapes)};
}

Image Labelled(const char* name, double buttonWidth, double buttonHeight, COLORREF face, const char* label, double points,
               COLORREF colour) {
    return {name,
            buttonWidth,
            buttonHeight,
            white,
            {Box(0, 0, buttonWidth, buttonHeight, face, 4), Text(label, {buttonWidth / 2, buttonHeight / 2}, points, colour)},
            true};
}

Image Choice(const char* name, bool isOn, bool isPointed) {
    const Shapes box = isOn ? Shapes{Box(0, 0, 16, 16, isPointed ? deepBlue : blue, 3)} + Tick({8, 8}, 9, white)
                            : Frame(0, 0, 16, 16, isPointed ? blue : grey, white, 3);
    return {name, 16, 16, white, box, true};
}

}  // namespace

std::vector<Image> LoginWindow() {
    const auto close = [](const char* name, COLORREF face, COLORREF sign) {
        return Image{name, 26, 26, blue, Shapes{Box(0, 0, 26, 26, face, 4)} + Cross({13, 13}, 9, sign, 1.7), true};
    };
    const auto dialogClose = [](const char* name, COLORREF sign) {
        return Image{name, 17, 16, RGB(45, 54, 73), Cross({8.5, 8}, 8, sign, 1.6), true};
    };
    return {
        Window(),
        Labelled("btn_loginup.bmp", 304, 44, blue, "연결", 12, white),
        Labelled("btn_login_hover.bmp", 304, 44, RGB(66, 156, 180), "연결", 12, white),
        Labelled("btn_logindn.bmp", 304, 44, deepBlue, "연결", 12, white),
        close("btn_close_default.bmp", blue, white),
        close("btn_close_hOver.bmp", white, deepBlue),
        Choice("selectbox_check_default.bmp", true, false),
        Choice("selectbox_check_hOver.bmp", true, true),
        Choice("selectbox_nonecheck_default.bmp", false, false),
        Choice("selectbox_nonecheck_hOver.bmp", false, true),
        Labelled("btn_gohome.bmp", 96, 28, white, "홈페이지", 9, ink),
        Labelled("btn_gohome_hover.bmp", 96, 28, light, "홈페이지", 9, deepBlue),
        Labelled("btn_remote.bmp", 96, 28, white, "원격지원", 9, ink),
        Labelled("btn_remote_hover.bmp", 96, 28, light, "원격지원", 9, deepBlue),
        Labelled("btn_chgpasswd.bmp", 96, 28, white, "비밀번호 변경", 9, ink),
        Labelled("btn_chgpasswd_hover.bmp", 96, 28, light, "비밀번호 변경", 9, deepBlue),
        {"login_upload.bmp", 384, 150, white, {}, true},
        Labelled("login_btstop_on.bmp", 60, 24, light, "중지", 9, ink),
        Labelled("login_btstop_act.bmp", 60, 24, blue, "중지", 9, white),
        dialogClose("btn_dialog_close.bmp", white),
        dialogClose("btn_dialog_close_down.bmp", blue),
    };
}

}  // namespace skin
