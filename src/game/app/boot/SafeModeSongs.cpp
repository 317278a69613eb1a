// The songs of a start in safe mode, which needs no server.
#include "engine/files/Resources.h"
#include "game/app/boot/GameInitializer.h"
#include "game/config/ConfigManager.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/SafeModeFeatures.h"
#include "game/kit/Singleton.h"
#include "game/kit/logging/LogV2.h"
#include "game/songs/table/ConfigSongData.h"

namespace game {

engine::Task<bool> GameInitializer::LoadSonglistSafeMode() {
    std::string name = "safe_mode_songlist_main";
    std::optional<std::string> sheet = engine::TheResources().Read(name);
    if (!sheet) {
        LogV2::LogError("Songlist not found: " + name);
        name = "safe_mode_songlist";
        sheet = engine::TheResources().Read(name);
    }
    const auto songs = std::make_shared<ConfigSongData>();
    if (!sheet || !co_await songs->ManualParseDataSequence(*sheet)) {
        LogV2::LogError("Parse songlist fail: " + name);
        co_return true;
    }
    ConfigManager::Instance().configTutorialSongData = songs;
    ConfigManager::Instance().SetConfigSongData(songs);
    co_return !Singleton::FeatureConfig().SafeModeConfig.Config().SongListURL.empty();
}

}  // namespace game
