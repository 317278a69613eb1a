// Where a song was started, in the words of analytics.
#include <fmt/format.h>

#include "engine/base/text/Text.h"
#include "game/app/SceneManager.h"
#include "game/config/ConfigManager.h"
#include "game/player/GlobalService.h"
#include "game/ui/views/SV_Root.h"

namespace game {
namespace {

std::string KeyOf(std::string_view name) { return engine::ToLower(engine::Replace(name, " ", "_")); }

}  // namespace

std::string GlobalService::GetDetailSongLoc(int tempPos, const std::string& location) const {
    SV_Root* views = SV_Root::Known();
    if (isInRewardScreen && views && views->CurrentPopup() == "RewardSongPopup2")
        return fmt::format("is_reward_screen.{}", tempPos);
    if (SceneManager::CurrentScene() == Scenes::ResultUI) return fmt::format("result.{}", tempPos);
    if (isGamePlay) return fmt::format("endless.{}", tempPos);
    const MergeSceneType tab = ConfigManager::Instance().CurrentSceneType();
    if (tab == MergeSceneType::SEARCH || tab == MergeSceneType::DISCOVERY)
        return DiscoveryPath() + std::to_string(tempPos);
    if (tab == MergeSceneType::HOME) return fmt::format("home.{}", tempPos);
    return location.empty() ? "" : fmt::format("{}.{}", location, tempPos);
}

std::string GlobalService::DiscoveryPath() const {
    std::string path = disModel ? fmt::format("discovery.({}){}.", disModel->pos, KeyOf(disModel->name)) : "discovery.";
    if (discoverySeeAllClicked) path += "(0)see_all.";
    if (subCatName.empty()) return path;
    path += fmt::format("({}){}.", subPos, KeyOf(subCatName));
    if (suggestStack.size() > 1) path += "(0)_multi_suggested.";
    return suggestStack.empty() ? path : path + suggestStack.Top();
}

void GlobalService::SetDiscoverySubLoc(DiscoveryCateModel model, std::string sub, int pos) {
    disModel = std::move(model);
    subCatName = std::move(sub);
    subPos = pos;
}
void GlobalService::ResetDiscoveryCache() {
    disModel.reset();
    subCatName.clear();
    subPos = 0;
    discoverySeeAllClicked = false;
    suggestStack.clear();
}
void GlobalService::AddSuggestionItem(const std::string& name, int pos) {
    suggestStack.Push(fmt::format("({}){}.", pos, KeyOf(name)));
}
void GlobalService::RemoveSuggestionItem() {
    if (!suggestStack.empty()) suggestStack.Pop();
}

}  // namespace game
