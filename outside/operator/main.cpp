#include "outside/operator/Server.h"

#include <cstdio>
#include <cstdlib>

// Operator [--company FILE] [--files FOLDER] [--listen ADDRESS] [--port PORT] [--recorder-port PORT]
// Operator push [--port PORT] call 01012345678
int main(int argc, char** argv) {
    std::map<std::string, std::string> options{{"--company", "company.txt"},
                                               {"--files", "installation"},
                                               {"--listen", "127.0.0.1"},
                                               {"--port", "17700"},
                                               {"--recorder-port", "34001"}};
    std::vector<std::string> words;
    for (int i = 1; i < argc; ++i) {
        if (options.contains(argv[i]) && i + 1 < argc) {
            options[argv[i]] = argv[i + 1];
            ++i;
        } else {
            words.emplace_back(argv[i]);
        }
    }
    const int port = std::atoi(options["--port"].c_str());
    if (!words.empty() && words.front() == "push") {
        words.erase(words.begin());
        const std::string answer = SendCommand(port, words);
        std::fputs(answer.c_str(), stdout);
        return answer.starts_with("told") ? 0 : 1;
    }

    if (!std::filesystem::exists(options["--company"])) {
        std::fprintf(stderr, "There is no %s. outside/operator/company.txt is one to copy.\n", options["--company"].c_str());
        return 1;
    }
    Server server(options["--company"], options["--files"]);
    if (!server.Listen(options["--listen"].c_str(), port)) {
        std::perror(("Port " + options["--port"]).c_str());
        return 1;
    }
    std::printf("Listening on %s port %d.\n", options["--listen"].c_str(), server.Port());
    if (!server.Recorder().Listen(options["--listen"].c_str(), std::atoi(options["--recorder-port"].c_str())))
        std::perror(("Without a recording server: port " + options["--recorder-port"]).c_str());
    std::fflush(stdout);
    server.Run();
    return 0;
}
