#pragma once
#include "engine/scene/Component.h"
#include "game/themes/Moods.h"

namespace engine {
class Material;
class Sprite;
}  // namespace engine

namespace game {

// A theme's own pictures and colours for the tiles and lights that all themes share. With it a theme is complete
// without a template for each kind of tile: every MoodPicture asks the skin that is worn first.
class ThemeSkin : public engine::Component {
public:
    static constexpr int kCreationOrder = -1;  // the theme's own pictures already ask

    std::map<std::string, engine::Ref<engine::Sprite>> pictures;  // by what follows "{mood}/"
    std::vector<Mood> lights;                                     // by mood; the last one serves those that follow
    std::optional<engine::Color> signs;  // of notes, stems and arrows on tiles, in place of ink
    engine::Ref<engine::Material> signMaterial;

    static const ThemeSkin* Worn();  // null: everything has its usual look
    static engine::Event<>& OnChanged();
    engine::Sprite* Picture(std::string_view name) const;
    void Dress(engine::Entity& tile) const;

    // What would look wrong without an error: pictures that take the place of none, or that lie differently from it.
    std::vector<std::string> Faults() const;

    DESCRIBED(ThemeSkin, pictures, lights, signs, signMaterial)

private:
    void OnCreated() override;
    void OnDestroyed() override;
};

}  // namespace game
