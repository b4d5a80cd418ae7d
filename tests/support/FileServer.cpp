#include "tests/support/FileServer.h"

FileServer::FileServer(const std::string& certificate)
    : m_server({FILE_SERVER, m_folder.Path(""), "tester", "p&ss /word", "0", certificate}) {}
