#pragma once
#include "engine/base/PerRun.h"
#include "engine/web/HostMap.h"
#include "engine/web/WebFaults.h"
#include "engine/web/WebRequest.h"

namespace engine {

// The program's own servers, which hosts mapped to "built-in" or "loopback" lead to. A layer above provides them.
struct OwnServers {
    // True when another thread has the exchange now.
    bool (*answer)(const std::shared_ptr<Exchange>& exchange, std::string_view pathAndQuery) = nullptr;
    std::string (*loopbackAddress)() = nullptr;  // starts listening
};
bool SetOwnServers(OwnServers servers);  // before main
void AnswerExchange(Exchange& exchange, int status, std::string_view body);

// All requests that are on their way.
class Web {
public:
    Web();
    ~Web();
    HostMap hosts;
    WebFaults faults;
    void SetTransport(std::unique_ptr<Transport> transport);  // in place of the network: it gets unmapped hosts, too

private:
    friend class WebRequest;
    void Begin(WebRequestRef request);
    bool Carry(const std::shared_ptr<Exchange>& exchange);  // true when another thread has it now
    bool MayReach(std::string_view url) const;
    void Forget(Exchange& exchange);
    void Step();
    std::unique_ptr<Transport> transport_;  // the network, from the first request that needs it
    bool isTransportGiven_ = false;
    std::vector<WebRequestRef> running_;
};

Web& TheWeb();

}  // namespace engine
