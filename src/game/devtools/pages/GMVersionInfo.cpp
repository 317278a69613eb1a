#include <fmt/format.h>

#include "engine/scene/Component.h"
#include "engine/ui/Label.h"
#include "game/config/app/GameConfigManager.h"
#include "game/config/app/GameInfo.h"
#include "game/kit/Singleton.h"

namespace game {

// Says which build of the game this is.
class GMVersionInfo : public engine::Component {
public:
    engine::Ref<engine::Label> version, packageName, productName, mode;
    DESCRIBED(GMVersionInfo, version, packageName, productName, mode)

private:
    void OnCreated() override {
        const GameInfo& game = Singleton::GameInfo();
        Show(version, fmt::format("{}-{}", game.Version, game.BuildNumber));
        Show(packageName, game.BundleId);
        Show(productName, game.ProductName);
        Show(mode, std::string("Mode:") + (Singleton::GameConfigManager().IsDevMode() ? "DEV" : "RELEASE"));
    }
    static void Show(const engine::Ref<engine::Label>& label, const std::string& text) {
        if (label) label->text = text;
    }
};

}  // namespace game
