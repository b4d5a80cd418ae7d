/*
 * Runs whole updates against servers of the test's own and checks what is then in the installation
 * folder. Most tests put files into the server's folder with Offer or Zip, construct an UpdateRun
 * on a temporary folder, and read its texts, failed files and error beside the files on disk. A
 * further run on the same folder shows what the first one recorded, since a file that is known and
 * present brings no text. The tests at the end use a scripted server instead, which awaits
 * requests in a fixed order and can answer with records that do not fit together.
 */
#include "tests/starter/UpdateRun.h"
#include "tests/support/OperatorServer.h"
#include "tests/support/ScriptedServer.h"
#include "tests/support/TemporaryFolder.h"
#include "transactions/BlockKeys.h"
#include "transactions/login.h"
#include "transactions/update.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <signal.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <random>

namespace {

namespace fs = std::filesystem;
using testing::AllOf;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::IsSupersetOf;
using testing::UnorderedElementsAre;

// Without a locale that zip would mark names as UTF-8 for.
void Zip(const fs::path& archive, const std::string& name, const std::string& text, const char* options = "") {
    // The file is made in a folder of its own and zip is started inside it, so that the entry
    // carries just the relative name.
    const TemporaryFolder folder;
    folder.Write(name, text);
    // zip adds to an archive that is already there, so an entry of an earlier version would
    // otherwise stay in it.
    fs::remove(archive);
    // LOCPATH is set for zip alone. -D leaves out entries for folders and -X the extra file
    // attributes. Name and archive stand in single quotes, so neither may contain one.
    const std::string command =
        "cd " + folder.Path("") + " && LOCPATH=. zip -q -D -X " + options + " '" + archive.string() + "' '" + name + "'";
    // A failed assertion returns from Zip only; the calling test is marked as failed but runs on.
    ASSERT_EQ(std::system(command.c_str()), 0);
}

// Changes each occurrence, because a zip archive holds an entry's name twice: before its data and
// in the central directory at the end. The search goes on behind the replacement, so text just put
// in is not replaced again.
void Patch(const fs::path& archive, const std::string& part, const std::string& replacement) {
    std::ifstream stream(archive, std::ios::binary);
    std::string bytes{std::istreambuf_iterator<char>(stream), {}};
    for (std::size_t place = 0; (place = bytes.find(part, place)) != std::string::npos; place += replacement.size())
        bytes.replace(place, part.size(), replacement);
    std::ofstream(archive, std::ios::binary) << bytes;
}

// In memory, where there is such a folder: how long a disk takes is not what is tried here.
const bool isInMemory = fs::exists("/dev/shm") && setenv("TMPDIR", "/dev/shm", 1) == 0;

// Each test gets a new fixture object, and with it an empty installation and a server of its own.
class Update : public testing::Test {
protected:
    // The place is relative to the program folder and names the file as installed, even where the
    // server offers it packed.
    struct File {
        std::string group, place;
        bool isArchive;
    };

    // A file of the server's, with a version of its own.
    void Offer(const File& file, const std::string& text, int version) {
        // An archive is offered under the stem of the file it holds: Data/b.txt goes out as
        // Data/b.zip with the single entry b.txt. Two packed files of one folder must therefore
        // differ in more than their extension.
        const fs::path place = file.place;
        const std::string offered = file.isArchive ? (place.parent_path() / place.stem()).string() + ".zip" : file.place;
        const fs::path path = server.InstallationFile(file.group, offered);
        if (file.isArchive)
            Zip(path, place.filename(), text);
        else
            std::ofstream(path, std::ios::binary) << text;
        // The write time tells versions apart. Version 2 lies about an hour after version 1,
        // however quickly the two offers follow each other.
        fs::last_write_time(path, fs::file_time_type::clock::now() + std::chrono::hours(version));
    }
    UpdateRun Run() { return {server.Port(), Root()}; }
    CString Root() const { return installation.Path("").c_str(); }
    std::string Installed(const File& file) const { return installation.Read(file.place); }

    OperatorServer server;
    TemporaryFolder installation;
};

// Takes the low byte of one draw for each character, so the text may contain zeros and line
// breaks, which any handling as text would damage.
std::string RandomText(std::mt19937& random, std::size_t length) {
    std::string text(length, '\0');
    for (char& byte : text) byte = static_cast<char>(random());
    return text;
}

// Spreads 320 files over four groups and three folders, 80 to a group, and keeps their list so
// that contents can be compared by index.
class WholeInstallation : public Update {
protected:
    static constexpr int count = 320;  // more of each group than one record tells

    WholeInstallation() {
        const char* const groups[] = {"programs", "images", "sounds", "forms"};
        for (int i = 0; i < count; ++i) {
            // File 7, for example, is Data/file7.dat of the group forms and goes out plain, as 7 %
            // 3 is 1, 7 % 4 is 3 and 7 % 6 is 1. A multiple of 6 is also one of 3, so the packed
            // files all lie in the program folder itself.
            const std::string folder = i % 3 == 0 ? "" : i % 3 == 1 ? "Data/" : "Image/Img125/";
            files.push_back({groups[i % 4], folder + "file" + std::to_string(i) + ".dat", i % 6 == 0});
        }
    }
    // Returns the texts in the order of files. The generator runs on between calls, so a second
    // call offers other contents under the same names. Lengths go from 0 to 19999, so empty files
    // are possible too.
    std::vector<std::string> OfferAll(int version) {
        std::vector<std::string> texts;
        for (const File& file : files) {
            texts.push_back(RandomText(random, random() % 20000));
            Offer(file, texts.back(), version);
        }
        return texts;
    }

    std::vector<File> files;
    // The fixed seed makes contents and lengths the same in each run of the test.
    std::mt19937 random{7};
};

TEST_F(WholeInstallation, ArrivesByteForByteAndIsLeftAloneAfterwards) {
    const std::vector<std::string> texts = OfferAll(1);
    const UpdateRun first = Run();
    EXPECT_STREQ(first.error, "");
    EXPECT_TRUE(first.isInOrder);
    EXPECT_EQ(first.texts.size(), count);
    for (int i = 0; i < count; ++i) ASSERT_EQ(Installed(files[i]), texts[i]) << files[i].place;
    // Nothing has changed on the server, so the second run has nothing to tell.
    EXPECT_THAT(Run().texts, IsEmpty());

    // The record of versions still knows this file, so only a look at the disk can show that it is
    // gone. As file 0 it is also a packed one, which has to be extracted again.
    fs::remove(installation.Path(files[0].place));
    EXPECT_EQ(Run().texts.size(), 1);
    EXPECT_EQ(Installed(files[0]), texts[0]);
}

// WNOHANG makes waitid return at once, leaving si_pid at the zero set here while the process still
// runs. WNOWAIT leaves an ended process to be collected later, so its number cannot pass to
// another process before the kill.
bool HasEnded(pid_t process) {
    siginfo_t end{};
    waitid(P_PID, static_cast<id_t>(process), &end, WEXITED | WNOHANG | WNOWAIT);
    return end.si_pid != 0;
}

// Kills a separate process twenty times at varying moments of an update. After each kill every
// file must hold its old or its new text in full, never a mixture, and a last undisturbed run must
// finish the work.
TEST_F(WholeInstallation, IsWholeWheneverItIsKilled) {
    const std::vector<std::string> before = OfferAll(1);
    Run();
    const std::vector<std::string> after = OfferAll(2);
    // These strings own the characters that the argument list points to, so they have to outlive
    // the loop.
    const std::string port = server.Port(), folder = Root().Text(), recovery = installation.Path("recov");
    for (int kill = 0; kill < 20; ++kill) {
        char* const arguments[] = {const_cast<char*>(UPDATE_ONCE), const_cast<char*>(port.c_str()),
                                   const_cast<char*>(folder.c_str()), nullptr};
        pid_t process = 0;
        // Emptied before each start, so that anything found in it shows that this process, not an
        // earlier one, has begun to fetch.
        fs::remove_all(recovery);
        ASSERT_EQ(posix_spawn(&process, UPDATE_ONCE, nullptr, nullptr, arguments, environ), 0);
        while (!HasEnded(process) && (!fs::exists(recovery) || fs::is_empty(recovery))) usleep(1000);  // until it has begun
        // Up to 50 milliseconds more, so that the kills fall on different steps of the update.
        usleep(static_cast<useconds_t>(random() % 50'000));
        ::kill(process, SIGKILL);
        // Collects the process, so that it has surely ended before the files are read.
        waitpid(process, nullptr, 0);
        for (int i = 0; i < count; ++i) {
            // Earlier rounds may have brought some files up to date already, so old and new ones
            // may stand side by side.
            const std::string text = Installed(files[i]);
            ASSERT_TRUE(text == before[i] || text == after[i]) << files[i].place;
        }
    }
    EXPECT_STREQ(Run().error, "");
    for (int i = 0; i < count; ++i) ASSERT_EQ(Installed(files[i]), after[i]) << files[i].place;
    EXPECT_TRUE(fs::is_empty(recovery));
    // A folder is listed in no particular order; the set sorts the names for the comparison. It
    // must hold the four groups' records and clientgroup, with no half-written record beside them.
    std::set<std::string> records;
    for (const auto& entry : fs::directory_iterator(installation.Path("System"))) records.insert(entry.path().filename());
    EXPECT_THAT(records, ElementsAre("clientgroup", "forms", "images", "programs", "sounds"));
}

TEST_F(Update, LeavesANewStarterToTheMainProgram) {
    installation.Write("Bootbay", "old");
    // The literal is split because a hexadecimal escape takes in all hexadecimal digits that
    // follow, and E is one.
    Offer({"programs", "Bootbay", false},
          "\x7F"
          "ELF new",
          1);
    Run();
    EXPECT_EQ(installation.Read("Bootbay"), "old");
    EXPECT_EQ(installation.Read("recov/Bootbay"),
              "\x7F"
              "ELF new");
    // The waiting copy must be executable already, and although the old Bootbay is still in place,
    // the next run does not fetch the new one again.
    EXPECT_EQ(access(installation.Path("recov/Bootbay").c_str(), X_OK), 0);
    EXPECT_THAT(Run().texts, IsEmpty());
}

// Data leads out of the installation. The plain file and the packed one are refused at different
// points, hence the two different texts, and not even the folder "new" may appear on the other
// side of the link.
TEST_F(Update, DoesNotFollowALinkOutOfTheProgramFolder) {
    const TemporaryFolder outside;
    fs::create_directory_symlink(outside.Path(""), installation.Path("Data"));
    Offer({"programs", "Data/new/a.txt", false}, "plain", 1);
    Offer({"programs", "Data/b.txt", true}, "packed", 1);
    EXPECT_THAT(Run().texts, IsSupersetOf({"ERR:[a.txt]", "Err:[Zip File Extract Error]"}));
    EXPECT_TRUE(fs::is_empty(outside.Path("")));
}

// One way to spoil an archive; "what" becomes part of the test's name, so it may hold only
// letters, digits and underscores.
struct BadArchive {
    const char* what;
    const char *part, *replacement;  // of a sound archive of x/y/evil.txt that holds "good"
};

class BadArchives : public Update, public testing::WithParamInterface<BadArchive> {};

TEST_P(BadArchives, AreRefused) {
    const fs::path archive = server.InstallationFile("programs", "bad.zip");
    // -0 stores the entry without compression, so that its text stands in the archive literally
    // and Patch can find it.
    Zip(archive, "x/y/evil.txt", "good", "-0");
    Patch(archive, GetParam().part, GetParam().replacement);

    const UpdateRun run = Run();
    EXPECT_THAT(run.texts, Contains("Err:[Zip File Extract Error]"));
    EXPECT_THAT(run.failed, ElementsAre("bad.zip"));
    // The refused archive leaves no version behind, so the next run tries it again and reports the
    // same error.
    EXPECT_EQ(installation.Read("System/programs"), "");
    EXPECT_FALSE(fs::exists(installation.Path("../evil.txt")));
    EXPECT_FALSE(fs::exists(installation.Path("x/y/evil.txt")));
    EXPECT_THAT(Run().texts, Contains("Err:[Zip File Extract Error]")) << "no version stands for it";
}

// "Checksum" changes the stored text but not the checksum beside it. "NoEntry" spoils the
// signature of the central directory's entry, "NoArchive" every signature.
INSTANTIATE_TEST_SUITE_P(Of, BadArchives,
                         testing::Values(BadArchive{"Outside", "x/y/", "x/../../"}, BadArchive{"Above", "x/y/evil", "../.evil"},
                                         BadArchive{"Absolute", "x/y/evil", "/tmp/evi"}, BadArchive{"Checksum", "good", "evil"},
                                         BadArchive{"NoEntry", "PK\x01\x02", "PK\x01\x03"}, BadArchive{"NoArchive", "PK", "KP"}),
                         [](const auto& info) { return std::string(info.param.what); });

// Pairs the name's bytes inside the archive with the UTF-8 name expected on disk.
struct EntryName {
    const char* what;
    std::string inArchive, installed;
    bool isMarkedUtf8 = false;
    const char* options = "";
};

// A u8 literal is UTF-8 whatever character set plain literals are compiled to, but its char8_t
// does not convert to char; the cast keeps the bytes as they are.
std::string Utf8(const char8_t* text) {
    return reinterpret_cast<const char*>(text);
}

class EntryNames : public Update, public testing::WithParamInterface<EntryName> {};

TEST_P(EntryNames, AreReadAsTheyWereMeantAndRecognised) {
    const fs::path archive = server.InstallationFile("programs", "packed.zip");
    Zip(archive, GetParam().inArchive, "text", GetParam().options);
    // Sets bit 11 of the entry's flags, zip's mark for UTF-8 names, in the local header and in the
    // central directory. The lengths are given because the zeros would end the strings early.
    // Patch changes nothing where zip writes other version bytes than these.
    if (GetParam().isMarkedUtf8) {
        Patch(archive, {"PK\x03\x04\x0A\0\0\0", 8}, {"PK\x03\x04\x0A\0\0\x08", 8});
        Patch(archive, {"PK\x01\x02\x1E\x03\x0A\0\0\0", 10}, {"PK\x01\x02\x1E\x03\x0A\0\0\x08", 10});
    }
    EXPECT_THAT(Run().failed, IsEmpty());
    EXPECT_EQ(installation.Read(GetParam().installed), "text");
    // A second run without texts shows that the installed file is found again under the name it
    // was given.
    EXPECT_THAT(Run().texts, IsEmpty());
}

// "Letters" holds three single jamo that must arrive as one composed syllable. "Long" is 64
// characters, more than the 48 a listed name may have, which is no obstacle inside an archive. -fz
// makes zip write the Zip64 form.
INSTANTIATE_TEST_SUITE_P(Of, EntryNames,
                         testing::Values(EntryName{"CodePage", "첨부.txt", Utf8(u8"첨부.txt")},
                                         EntryName{"CodePageLikeUtf8", "첨.txt", Utf8(u8"첨.txt")},
                                         EntryName{"Utf8", Utf8(u8"÷.txt"), Utf8(u8"÷.txt"), true},
                                         EntryName{"UnmarkedUtf8", Utf8(u8"한글.txt"), Utf8(u8"한글.txt")},
                                         EntryName{"Letters", Utf8(u8"\u1112\u1161\u11AB.txt"), Utf8(u8"한.txt")},
                                         EntryName{"Long", std::string(60, 'n') + ".txt", std::string(60, 'n') + ".txt"},
                                         EntryName{"Zip64", "a.txt", "a.txt", false, "-fz"}),
                         [](const auto& info) { return std::string(info.param.what); });

// Tries both limits from either side: a name of 48 characters passes and one of 49 does not; the
// folder Data/Data/Fol, with 13 characters, passes and Data/Data/Folder, with 16, does not.
TEST_F(Update, LeavesOutWhatItsRecordsCannotHold) {
    const std::string longest(48, 'n');
    for (const std::string& name : {longest, longest + "n", std::string("Data/Data/Folder/a"), std::string("Data/Data/Fol/a")})
        std::ofstream(server.InstallationFile("programs", name)) << "text";
    testing::internal::CaptureStderr();
    EXPECT_THAT(Run().texts, UnorderedElementsAre(longest, "a"));
    const std::string told = testing::internal::GetCapturedStderr();
    EXPECT_THAT(told, AllOf(HasSubstr("nn is not offered to clients: its name has"), HasSubstr("Folder/a is not offered")));
}

TEST_F(Update, KnowsAFileWhoseNameChangedItsCapitals) {
    const File before{"programs", "notes.txt", false}, after{"programs", "Notes.txt", false};
    Offer(before, "one", 1);
    Run();
    // The server must list only one of the two spellings, or both would count as files of their
    // own.
    fs::remove(server.InstallationFile("programs", before.place));
    Offer(after, "two", 2);
    EXPECT_EQ(Run().texts.size(), 1u);
    EXPECT_THAT(Run().texts, IsEmpty()) << "it is installed";
}

TEST(UpdateNames, StayInTheProgramFolder) {
    for (const char* path : {"a.txt", "Data/a.txt", "Data\\a.txt", "한글.txt", "..a"}) EXPECT_TRUE(StaysInside(path)) << path;
    // Both kinds of slash separate parts, and "a/../../b" counts as outside although it begins
    // inside. "..a" above is an ordinary name, as only a whole part of two dots leads upwards. The
    // escapes are split so that "2e" is not read into them.
    for (const char* path : {"", "/a", "\\a", "../a", "a/../../b", "a\\..\\b", "C:a", "a/", "..", ".", "a\nb",
                             "\x1A"
                             "2e\x1A"
                             "2e/a"})
        EXPECT_FALSE(StaysInside(path)) << path;
}

// Answers with one file of one group, and with this for the file itself.
class OneFileServer : public ScriptedServer {
public:
    // The script keeps copies of both strings. With an empty answer it awaits no request for the
    // file, which suits tests where the client must give up before asking.
    explicit OneFileServer(const std::string& name, const std::string& answer = "")
        : ScriptedServer([=](Connection& client) {
              client.Receive(tr0001::length);
              // The spaces move the "1" to the place of phoneType in the reply.
              client.Send(ServerRecord(1, std::string(tr0001::reply::phoneType.offset - 130, ' ') + "1", tr0001::reply::length));
              client.Receive(tr0120::length);
              client.Send(List(120, "group"));
              client.Receive(tr0130::length);
              client.Send(List(130, name));
              if (!answer.empty()) client.Receive(tr0131::length);
              client.Send(answer);
              client.StaySilent();
          }) {}

    // One layout serves the list of groups (120) and that of files (130). The row is filled up to
    // its fixed width, which would also cut off a longer name.
    static std::string List(int code, const std::string& name) {
        std::string row = "N00000000001key                 " + std::string(13, ' ') + name;
        row.resize(updatefile::length, ' ');
        return ServerRecord(code, std::string(34, ' ') + "01" + row, tr0130::files.first + updatefile::length);
    }
};

TEST(UpdateNames, OfTheServerAreNotFollowedOutside) {
    const TemporaryFolder folder;
    OneFileServer server("../outside");
    // The program folder lies one level down, so that a file written to ../outside would still
    // land in the temporary folder, where it can be seen.
    const UpdateRun run(server.Port(), (folder.Path("Pelta") + "/").c_str());
    EXPECT_STREQ(run.error, "");
    EXPECT_THAT(run.texts, Contains("ERR:[../outside]"));
    EXPECT_FALSE(fs::exists(folder.Path("outside")));
}

// Sends the groups in three blocks. With ../a, ../b, ../c all three are taken; with ../a, ../a the
// repeated block ends the run with an error, and no group of the incomplete list is even looked
// at.
TEST(UpdateLists, GoOnWithoutAKeyUnlessABlockComesAgain) {
    for (const auto& [second, error] : {std::pair{"../b", ""}, {"../a", listIsIncomplete}}) {
        const ScriptedServer server([second](ScriptedServer::Connection& client) {
            client.Receive(tr0001::length);
            client.Send(ServerRecord(1, std::string(tr0001::reply::phoneType.offset - 130, ' ') + "1", tr0001::reply::length));
            for (const auto& [group, more] : {std::pair{"../a", '1'}, {second, '1'}, {"../c", '0'}}) {
                std::string block = OneFileServer::List(120, group);
                // '1' announces a further block, '0' the last one.
                block[trheader::more.offset] = more;
                client.Receive(tr0120::length);
                client.Send(block);
            }
            client.StaySilent();
        });
        const TemporaryFolder folder;
        const UpdateRun run(server.Port(), folder.Path("").c_str());
        EXPECT_STREQ(run.error, error);
        EXPECT_EQ(run.failed.size(), *error ? 0u : 3u) << "each group is looked at, and refused for its name";
    }
}

TEST(UpdateAnswers, ThatAreNotWholeLeaveTheFileAsItIs) {
    // Leaves room for three bytes of data behind the sizes.
    const auto piece = [](const std::string& sizes) {
        return ServerRecord(131, std::string(78, ' ') + sizes, tr0131::reply::data + 3);
    };
    // Ends before the place where the data would begin.
    const std::string cut = ServerRecord(131, "", tr0131::reply::data - 20);
    // Brings no data but announces more, so a client that simply went on asking would never
    // finish.
    std::string endless = piece("00000000300000");
    endless[trheader::more.offset] = '1';
    for (const std::string& answer :
         {cut, piece("00000000400003abc"), piece("00000000200003abc"), piece("00000000399999ab"), endless + endless}) {
        const TemporaryFolder folder;
        folder.Write("file", "old");
        OneFileServer server("file", answer);
        EXPECT_THAT(UpdateRun(server.Port(), folder.Path("").c_str()).texts, Contains("ERR:[file]")) << answer;
        EXPECT_EQ(folder.Read("file"), "old");
    }
}

TEST(UpdateWithoutTheRight, IsLeftToTheAdministrator) {
    const TemporaryFolder folder;
    folder.Write("file", "old");
    // Nobody may write, but others may still read and enter, as the run may take place under
    // another user.
    fs::permissions(folder.Path(""),
                    fs::perms::owner_read | fs::perms::owner_exec | fs::perms::others_read | fs::perms::others_exec);
    // No answer is given, so the missing right has to be noticed before the file is asked for.
    OneFileServer server("file");
    constexpr uid_t nobody = 65534;
    const uid_t user = geteuid();
    ASSERT_EQ(seteuid(user == 0 ? nobody : user), 0);  // root may write everywhere
    const UpdateRun run(server.Port(), folder.Path("").c_str());
    // The user comes first: only the owner or root may change the permissions, and without them
    // the folder could not be cleared away.
    ASSERT_EQ(seteuid(user), 0);
    fs::permissions(folder.Path(""), fs::perms::owner_all);
    EXPECT_TRUE(run.needsAdministrator);
    EXPECT_THAT(run.failed, IsEmpty());
    EXPECT_EQ(folder.Read("file"), "old");
}

}  // namespace
