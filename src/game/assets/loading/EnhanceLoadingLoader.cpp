#include "game/assets/loading/EnhanceLoadingLoader.h"

#include <fmt/format.h>

#include "game/kit/logging/LogV2.h"

namespace game {

void EnhanceLoadingLoader::SetUp() {
    isLoadComplete_ = false;
    loader_ = std::make_shared<EnhanceLoadingController>();
}
void EnhanceLoadingLoader::Load() {
    loader_->OnGlobalProgressChanged += [this](float part) {
        if (OnLoadingProgress) OnLoadingProgress(part);
    };
    loader_->OnPreGameplayLoadingCompleted += [this] {
        LogV2::Log("[EnhanceLoadingLoader] IsLoadComplete");
        isLoadComplete_ = true;
    };
    loader_->LoadAllAsync();
}

void EnhanceLoadingLoader::AddFailLoadingClass(const std::shared_ptr<ILoadingOperation>& operation) {
    const std::vector<std::string> needed = loader_ ? loader_->GetDependencies(*operation) : std::vector<std::string>();
    LogV2::Log(fmt::format("[EnhanceLoadingLoader] AddFailLoadingClass: {} with {} dependencies", operation->Id(),
                           needed.size()));
    FailLoadingClasses.insert_or_assign(operation, needed);
}

}  // namespace game
