#pragma once
#include "engine/scene/Asset.h"

namespace game {

// A service that lives outside the scopes, for the whole run.
class IRuvGDKService {
public:
    virtual ~IRuvGDKService() = default;
    virtual void Initialize() = 0;
    virtual bool IsInitialized() const = 0;
};

// The asset that makes one, with its settings.
class RuvGDKServiceSO : public engine::Asset {
public:
    virtual void Initialize() = 0;  // makes the service and starts it
    const std::shared_ptr<IRuvGDKService>& Service() const { return service_; }
    void Release() { service_ = nullptr; }
    DESCRIBED(RuvGDKServiceSO)

protected:
    std::shared_ptr<IRuvGDKService> service_;
};

}  // namespace game
