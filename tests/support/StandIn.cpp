/*
 * Starts a server program with its standard output on a pipe and reads its port from the line it
 * prints. The constructor blocks until that line has come, so clients can connect as soon as it
 * returns; a program that ends or says something else leaves the port at 0. The destructor asks
 * the program to end and waits for it, which leaves no zombie behind.
 */
#include "tests/support/StandIn.h"

#include <signal.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cstdio>

StandIn::StandIn(std::vector<std::string> words) {
    int output[2];
    if (pipe(output) != 0) return;
    posix_spawn_file_actions_t actions;
    posix_spawn_file_actions_init(&actions);
    posix_spawn_file_actions_adddup2(&actions, output[1], STDOUT_FILENO);
    posix_spawn_file_actions_addclose(&actions, output[0]);
    posix_spawn_file_actions_addclose(&actions, output[1]);

    std::erase(words, "");
    std::vector<char*> arguments;
    // These point into words, which must not change from here on.
    for (std::string& word : words) arguments.push_back(word.data());
    arguments.push_back(nullptr);
    posix_spawn(&m_process, arguments[0], &actions, nullptr, arguments.data(), environ);
    posix_spawn_file_actions_destroy(&actions);
    // Otherwise the pipe would keep a writer here, and the read below would wait forever for a
    // program that ended without a word.
    close(output[1]);

    std::FILE* const told = fdopen(output[0], "r");
    if (std::fscanf(told, "Listening on 127.0.0.1:%d", &m_port) != 1) m_port = 0;
    std::fclose(told);
}

StandIn::~StandIn() {
    kill(m_process, SIGTERM);
    waitpid(m_process, nullptr, 0);
}
