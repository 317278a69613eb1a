#pragma once
#include "engine/base/PerRun.h"
#include "engine/web/HostMap.h"
#include "engine/web/WebRequest.h"

namespace engine {

// All requests that are on their way.
class Web {
public:
    Web();
    ~Web();
    HostMap hosts;
    void SetTransport(std::unique_ptr<Transport> transport) { transport_ = std::move(transport); }

private:
    friend class WebRequest;
    void Begin(WebRequestRef request);
    void Carry(const std::shared_ptr<Exchange>& exchange);
    void Forget(Exchange& exchange);
    void Step();
    std::unique_ptr<Transport> transport_;  // the network, from the first request that needs it
    std::vector<WebRequestRef> running_;
};

Web& TheWeb();

}  // namespace engine
