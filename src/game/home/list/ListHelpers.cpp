#include "game/home/list/ListHelpers.h"

#include "engine/base/text/Text.h"
#include "game/config/ConfigManager.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/kit/bus/MessageBus.h"

namespace game {

void MoreSongUGUI::OnClickMoreSong() const {
    MessageBus::Announce({MessageBusType::SetSceneType, MergeSceneType::DISCOVERY});
}

engine::Color LabelConfig::GetLabelColor(const std::string& label) {
    struct Colors {
        Colors() {
            for (const std::string& entry : ConfigManager::Instance().GameConfigsFrb().songLabelConfig) {
                const auto parts = engine::Split(entry, ":");
                try {
                    if (parts.size() >= 2) byLabel[parts[0]] = engine::Color::FromHex(parts[1]);
                } catch (const std::exception&) { byLabel.erase(parts[0]); }
            }
            byLabel.try_emplace("default", engine::Color::FromHex("#2B85D1"));
        }
        std::map<std::string, engine::Color> byLabel;
    };
    static engine::PerRun<Colors> colors;
    return colors->byLabel.at(colors->byLabel.contains(label) ? label : "default");
}

}  // namespace game
