#pragma once
#include "engine/base/Prelude.h"

namespace engine {

using WebHeaders = std::vector<std::pair<std::string, std::string>>;

// One question on its way and its answer. The game writes what is asked before it is sent; the transport then owns the
// rest, until it says that it is over.
struct Exchange {
    std::string method = "GET", url;
    WebHeaders headers;
    std::string body;
    std::string saveTo;  // a success is written to this file, by way of a temporary one; other answers stay here
    std::atomic<bool> unwanted = false;  // set by the game at any time

    std::atomic<std::int64_t> received = 0, expected = 0;  // bytes; nothing expected: the length is unknown

    int status = 0;  // the answer's HTTP status; 0 when none came
    std::string statusLine, redirect;
    WebHeaders answerHeaders;
    std::string answer;
    std::string error;  // why it broke off, if it did
    std::atomic<bool> over = false;

    std::string Header(std::string_view name) const;  // of the answer, in any case; empty when there is none
    // A network that wants a sign-in first answers every address with a page of its own. No server of the game answers
    // with a page, so a success of that type is not the server's. What is asked by HEAD has no page to tell it by.
    bool IsLoginPage() const;
};

// Carries exchanges over the network. Replaceable, so that a test can answer without one.
class Transport {
public:
    virtual ~Transport() = default;
    virtual void Send(std::shared_ptr<Exchange> exchange) = 0;  // never waits
    virtual void Forget() {}                                    // some exchange has become unwanted
};

}  // namespace engine
