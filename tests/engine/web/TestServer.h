#pragma once
#include <memory>
#include <string>

namespace engine {

// A small server on this machine: what it answers is written in its .cpp.
class TestServer {
public:
    TestServer();
    ~TestServer();
    std::string Url(const std::string& path = "") const { return "http://127.0.0.1:" + std::to_string(port_) + path; }

private:
    struct Inner;
    std::unique_ptr<Inner> inner_;
    int port_;
};

}  // namespace engine
