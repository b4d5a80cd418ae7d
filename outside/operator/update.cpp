#include "transactions/update.h"

#include "outside/operator/answers.h"
#include "outside/operator/bannerpictures.h"
#include "platform/system/paths.h"

#include <sys/stat.h>

#include <algorithm>
#include <cstdio>
#include <fstream>
#include <map>

namespace {

const FieldColumns updateFile{
    {updatefile::kind, "kind"},     {updatefile::version, "version"}, {updatefile::fileKey, "key"},
    {updatefile::folder, "folder"}, {updatefile::name, "name"},
};

// A file's version is the second in which it was last changed, unless the company's table "versions" gives it another.
CString Version(Company& company, const std::filesystem::path& path, const CString& name) {
    if (const Entry* given = company["versions"].Find("file", name)) return given->Text("version");
    struct stat status {};
    stat(path.c_str(), &status);
    return CString::Formatted("%011lld", static_cast<long long>(status.st_mtime));
}

// Clients would install it under another name.
const char* WhyNotOffered(const Entry& file) {
    const auto isLonger = [&file](const char* column, Field field) { return file.Text(column).GetLength() > field.width; };
    if (isLonger("group", tr0130::group)) return "the name of its group has more than 24 bytes";
    if (isLonger("folder", updatefile::folder)) return "the path of its folder has more than 13 bytes";
    if (isLonger("name", updatefile::name)) return "its name has more than 48 bytes";
    if (file.Text("folder").Find('.') >= 0) return "there is a '.' in the path of its folder";
    constexpr char mark = '\x1A';  // of what the code page lacks
    return (file.Text("folder") + file.Text("name")).Find(mark) >= 0 ? "its name has characters that are not in CP949" : nullptr;
}

// The files by their places in the installation. An uploaded banner takes that of the installation's own.
std::map<std::filesystem::path, std::filesystem::path> OfferedFiles(const Exchange& exchange) {
    const std::filesystem::path& root = exchange.installation.folder;
    std::map<std::filesystem::path, std::filesystem::path> files;
    std::error_code missing;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(root, missing)) {
        if (entry.is_regular_file() && entry.path().parent_path() != root)
            files[entry.path().lexically_relative(root)] = entry.path();
    }
    for (const char* folder : {"Image", "Image/Img125", "Image/Img150"}) {
        const std::filesystem::path uploaded = BannerPicture(exchange.company, folder);
        if (!std::filesystem::exists(uploaded)) continue;
        const std::filesystem::path place = std::filesystem::path(folder) / "wz_adv.gif";
        const auto own = std::ranges::find_if(
            files, [&](const auto& file) { return file.first.lexically_relative(*file.first.begin()) == place; });
        files[own == files.end() ? "program" / place : own->first] = uploaded;
    }
    return files;
}

void ReadInstallation(Exchange& exchange) {
    exchange.installation.files = {};
    for (const auto& [relative, path] : OfferedFiles(exchange)) {
        const std::string group = relative.begin()->string();
        const std::string folder = relative.parent_path().lexically_relative(group).string();
        Entry file;
        file.Set("path", PathText(path.string()));
        file.Set("group", PathText(group));
        file.Set("folder", folder == "." ? CString() : PathText(folder));
        file.Set("name", PathText(relative.filename().string()));
        file.Set("kind", relative.extension() == ".zip" ? "Y" : "N");
        file.Set("version", Version(exchange.company, path, PathText(relative.string())));
        if (const char* why = WhyNotOffered(file)) {
            std::fprintf(stderr, "%s is not offered to clients: %s.\n", path.c_str(), why);
            continue;
        }
        file.Set("key", std::to_string(exchange.installation.files.entries.size() + 1));
        exchange.installation.files.entries.push_back(file);
    }
}

TrRecord Groups(Exchange& exchange) {
    ReadInstallation(exchange);
    Table groups;
    for (const Entry& file : exchange.installation.files.entries) {
        Entry& group = groups.FindOrAdd("name", file.Text("group"));
        group.Set("kind", "N");
        group.Set("version", std::max(group.Text("version"), file.Text("version")));
    }
    TrRecord reply = exchange.List(tr0120::groups.first, tr0120::next, tr0120::groups, All(groups), updateFile);
    reply.Text(tr0120::name, exchange.request.Text(tr0120::name));
    return reply;
}

TrRecord GroupFiles(Exchange& exchange) {
    const CString group = exchange.request.Text(tr0130::group);
    const auto files = Matching(exchange.installation.files, "group", group);
    TrRecord reply = exchange.List(tr0130::files.first, tr0130::next, tr0130::files, files, updateFile);
    reply.Text(tr0130::group, group);
    return reply;
}

TrRecord PieceOfFile(Exchange& exchange) {
    const TrRow& request = exchange.request;
    const Entry* file = exchange.installation.files.Find("key", request.Text(tr0131::fileKey));
    if (!file) return exchange.RefuseMissing("파일을");

    std::ifstream stream(DiskPath(file->Text("path").Text()), std::ios::binary | std::ios::ate);
    const std::int64_t size = std::max<std::int64_t>(0, stream.tellg());
    const std::int64_t position = request.Text(trheader::followUp) == "1" ? request.LongNumber(tr0131::position) : 0;
    std::string piece(trheader::longestRecord - tr0131::reply::data, '\0');
    stream.seekg(position);
    stream.read(piece.data(), static_cast<std::streamsize>(piece.size()));
    piece.resize(static_cast<std::size_t>(stream.gcount()));

    const std::int64_t next = position + stream.gcount();
    const int pieceSize = static_cast<int>(piece.size());
    TrRecord reply = exchange.Reply(tr0131::reply::data + pieceSize);
    reply.Text(trheader::more, next < size && pieceSize > 0 ? "1" : "0").Number(tr0131::position, static_cast<double>(next));
    reply.Text(tr0131::fileKey, file->Text("key")).Text(tr0131::name, file->Text("name"));
    reply.Number(tr0131::reply::fileSize, static_cast<double>(size)).Number(tr0131::reply::size, pieceSize);
    reply.Bytes({tr0131::reply::data, pieceSize}, piece);
    return reply;
}

}  // namespace

Answers UpdateAnswers() {
    return {
        {120, Groups, ForUsers, {}},
        {130, GroupFiles, ForUsers, {}},
        {131, PieceOfFile, ForUsers, {}},
    };
}
