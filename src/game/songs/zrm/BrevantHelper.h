#pragma once
#include "engine/scene/Component.h"

namespace game {

// Asks the recommendation service which songs go well with those played last. Songs are named by their content ids.
//
//     BrevantHelper(address).SetListZrmIDs(recent).Set_OnComplete(Show).Request(*this);
class BrevantHelper {
public:
    using Ids = std::vector<std::string>;

    explicit BrevantHelper(std::string api) : api_(std::move(api)) {}  // the ids are appended to it
    BrevantHelper& SetListZrmIDs(Ids zrmIds) { return recentZrmIDs_ = std::move(zrmIds), *this; }
    // Not called when anything goes wrong.
    BrevantHelper& Set_OnComplete(std::function<void(const Ids&)> call) { return onComplete_ = std::move(call), *this; }
    void Request(engine::Component& behaviour) const;  // ends with that component

private:
    std::string api_;
    Ids recentZrmIDs_;
    std::function<void(const Ids&)> onComplete_;
};

}  // namespace game
