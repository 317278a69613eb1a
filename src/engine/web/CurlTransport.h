#pragma once
#include <mutex>
#include <thread>

#include "engine/web/Exchange.h"

namespace engine {

// HTTP over the real network: all transfers on one thread of their own.
class CurlTransport final : public Transport {
public:
    CurlTransport();
    ~CurlTransport() override;
    void Send(std::shared_ptr<Exchange> exchange) override;
    void Forget() override;

private:
    struct Transfer;
    void Run();
    void Begin(std::shared_ptr<Exchange> exchange);
    void End(Transfer& transfer, int code);

    void* multi_;
    std::mutex door_;
    std::vector<std::shared_ptr<Exchange>> waiting_;
    std::atomic<bool> closing_ = false;
    std::vector<std::unique_ptr<Transfer>> transfers_;  // the thread's own
    std::thread thread_;
};

}  // namespace engine
