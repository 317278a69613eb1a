#pragma once
#include "game/assets/loading/EnhanceLoadingController.h"
#include "game/kit/singletons/SingletonOf.h"

namespace game {

// What the whole game loads when it starts.
class EnhanceLoadingLoader : public SingletonOf<EnhanceLoadingLoader> {
public:
    void SetUp();  // call it before registering loaders with Controller()
    void Load();
    EnhanceLoadingController& Controller() { return *loader_; }
    int TotalCount() const { return loader_ ? loader_->TotalCount() : 0; }
    bool IsLoadComplete() const { return isLoadComplete_; }  // a song can be played

    // Remembers what failed, with the ids of what it needed.
    void AddFailLoadingClass(const std::shared_ptr<ILoadingOperation>& operation);
    std::map<std::shared_ptr<ILoadingOperation>, std::vector<std::string>> FailLoadingClasses;
    engine::Delegate<void(float)> OnLoadingProgress;

private:
    std::shared_ptr<EnhanceLoadingController> loader_;
    bool isLoadComplete_ = false;
};

}  // namespace game
