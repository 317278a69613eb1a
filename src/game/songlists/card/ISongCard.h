#pragma once
#include "engine/scene/Entity.h"

namespace game {

class ISongModel;

// A card as effects see it, whatever it shows.
class ISongCardBase {
public:
    virtual ~ISongCardBase() = default;
    virtual engine::Entity& GetTransform() = 0;
    virtual void RefreshItemView() = 0;
    virtual void PlayUnlockAnimation(engine::Delegate<void()> onComplete) = 0;
};

// A card of a song, as its buttons see it.
template <class T>
class ISongCard : public ISongCardBase {
public:
    // Null when the card shows the player's own record.
    virtual const std::shared_ptr<ISongModel>& SongModel() const = 0;
    virtual void SetSongModel(std::shared_ptr<ISongModel> model) = 0;
    virtual const std::shared_ptr<T>& ConfigSongModel() const = 0;
    virtual void SetConfigSongModel(std::shared_ptr<T> song) = 0;
    virtual void PlaySong(std::shared_ptr<T> song) = 0;
};

}  // namespace game
