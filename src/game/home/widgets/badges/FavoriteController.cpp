#include "engine/ui/Label.h"
#include "game/kit/singletons/SceneSingleton.h"
#include "game/songs/table/ConfigSongData.h"

namespace game {

// The badge of the favourites' tab. It never has a number, and stays as the scene has it.
class FavoriteController : public MonoSingleton<FavoriteController> {
public:
    engine::Ref<engine::Label> lblNotifications;
    SongListTabType type = SongListTabType::FARIVOTE;
    DESCRIBED(FavoriteController, lblNotifications, type)
};

}  // namespace game
