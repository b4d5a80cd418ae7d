#include "phonedlg/messaging/pictures.h"

#include "platform/system/paths.h"

#include <algorithm>
#include <filesystem>

void WritePictures(TrWriter& record, Field count, Field firstAddress, const MessagePictures& pictures) {
    record.Number(count, static_cast<double>(pictures.size()));
    for (int i = 0; i < static_cast<int>(pictures.size()); ++i)
        record.Text(firstAddress.InGroup(i, firstAddress.width), pictures[i].address);
}

MessagePictures ReadPictures(const TrRow& record, Field count, Field firstAddress) {
    MessagePictures pictures;
    for (int i = 0; i < std::min(record.Number(count), mostPictures); ++i)
        if (const CString address = record.Text(firstAddress.InGroup(i, firstAddress.width)); !address.IsEmpty())
            pictures.push_back({"", address});
    return pictures;
}

CString WhyNotAttached(const CString& file) {
    constexpr int largest = 200'000;
    if (file.Right(3).CompareNoCase("jpg") != 0)
        return CString::Formatted(
            "선택한 파일이 jpg 파일이 아닙니다.\n[%s]\njpg 파일만 전송 가능 합니다.\n확인 후 다시 실행 하십시요.",
            file.GetString());
    std::error_code error;
    const std::uintmax_t size = std::filesystem::file_size(DiskPath(file.Text()), error);
    if (error) return CString::Formatted("%s 파일은 첨부가 불가능합니다", file.GetString());
    if (size > largest)
        return CString::Formatted("%s의 용량이 최대 Size(200k)보다 큽니다.\n[SIZE:%ju]\n파일 용량이 200k 이하만 전송 가능 합니다.",
                                  file.GetString(), size);
    return "";
}
