#include "engine/scene/Component.h"
#include "engine/ui/widgets/TextField.h"
#include "game/kit/logging/LogV2.h"

namespace game {

// The page that asks for another app icon. Android has only the one, so the wish ends in the log.
class GMAlternateAppIcon : public engine::Component {
public:
    engine::Ref<engine::TextField> iconName;
    void Change() const { ChangeAppIcon(iconName->Text()); }
    void Restore() const { ChangeAppIcon(""); }
    DESCRIBED(GMAlternateAppIcon, iconName, Change, Restore)

private:
    static void ChangeAppIcon(const std::string& name) {
        LogV2::Log(name.empty() ? "Restoring primary app icon." : "Attempting to change app icon to: " + name, true);
    }
};

}  // namespace game
