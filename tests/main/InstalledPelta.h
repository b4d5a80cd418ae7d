/*
 * Gives a test program and data folders of its own in a temporary directory, with settings that
 * name a server on this machine at the given port. The data path and the program path hold for the
 * whole process, so a later installation replaces an earlier one's.
 */
#pragma once

#include "common/CommandRecord.h"
#include "store/Ledgerbase.h"
#include "tests/support/OperatorServer.h"
#include "tests/support/TemporaryFolder.h"

#include <cstdlib>

// An installation of a test's own that knows its operator's server.
class InstalledPelta {
public:
    explicit InstalledPelta(const char* port) {
        setenv("XDG_DATA_HOME", m_folder.Path("data").c_str(), 1);
        ESPATHSetExecPath(m_folder.Path("Pelta").c_str());
        UseServer(port);
    }

    void UseServer(const char* port) {
        m_folder.Write("Pelta/System/AppCfg.ini",
                       "[HOST]\nCOMPANY_ADDRESS=127.0.0.1\nMAIN_PORT=" + std::string(port) + "\n[PAGES]\nBACK_OFFICE=\n");
    }

    static CommandRecord Command(const char* password = "1234") {
        CommandRecord command;
        command.userId = "0215881001";
        command.password = password;
        command.representative = "0215881000";
        return command;
    }
    const TemporaryFolder& Folder() const { return m_folder; }

private:
    TemporaryFolder m_folder;
};
