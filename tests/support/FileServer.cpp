#include "tests/support/FileServer.h"

#include <signal.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cstdio>

FileServer::FileServer(const std::string& certificate) {
    int output[2];
    if (pipe(output) != 0) return;
    posix_spawn_file_actions_t actions;
    posix_spawn_file_actions_init(&actions);
    posix_spawn_file_actions_adddup2(&actions, output[1], STDOUT_FILENO);
    posix_spawn_file_actions_addclose(&actions, output[0]);
    posix_spawn_file_actions_addclose(&actions, output[1]);

    std::string words[] = {FILE_SERVER, m_folder.Path(""), "tester", "p&ss /word", "0", certificate};
    char* arguments[7] = {};
    for (int i = 0; i < 6; ++i) arguments[i] = words[i].empty() ? nullptr : words[i].data();
    posix_spawn(&m_process, FILE_SERVER, &actions, nullptr, arguments, environ);
    posix_spawn_file_actions_destroy(&actions);
    close(output[1]);

    std::FILE* const told = fdopen(output[0], "r");
    if (std::fscanf(told, "Listening on 127.0.0.1:%d", &m_port) != 1) m_port = 0;
    std::fclose(told);
}

FileServer::~FileServer() {
    kill(m_process, SIGTERM);
    waitpid(m_process, nullptr, 0);
}
