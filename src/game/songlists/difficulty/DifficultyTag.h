#pragma once
#include "engine/base/OrderedMap.h"
#include "engine/scene/Component.h"
#include "game/songs/ConfigSongDataItem.h"

namespace engine {
class CanvasGroup;
class ColorGradient;
class Image;
class Label;
class Sprite;
}  // namespace engine

namespace game {

// The label of one version of a song. Setting it up also opens that version for good when the player has earned it.
class DifficultyTagBase : public engine::Component {
public:
    engine::Ref<engine::CanvasGroup> _canvasGroup;

    // `previousSongData` is the next easier version, if the caller knows it.
    void Initialize(SongPtr currentSongData, const SongPtr& previousSongData = nullptr);
    void SetActive(bool on) { Owner().SetActive(on); }
    bool IsLockedByStarsInMultipleDifficulties() const;
    DESCRIBED(DifficultyTagBase, _canvasGroup)

protected:
    virtual bool Draw(const ConfigSongDataItem& song) = 0;  // false when the tag has to stay as it is
    virtual bool OpensByEasiest() const { return false; }

private:
    void CheckUnlock(const SongPtr& previous) const;
    SongPtr song_;
};

// The difficulty's name on a gradient, in the colours that the configuration gives it (templates/songs/DifficultyTag).
class DifficultyTag : public DifficultyTagBase {
public:
    engine::Ref<engine::Label> _displayText;
    engine::Ref<engine::ColorGradient> _tagGradient;
    engine::Ref<engine::Image> _iconImage;
    std::map<std::string, engine::Ref<engine::Sprite>> _icons;

    static std::string NameOf(const std::string& difficulty);  // in the player's language
    DESCRIBED(DifficultyTag, _displayText, _tagGradient, _iconImage, _icons)

private:
    bool Draw(const ConfigSongDataItem& song) override;
    bool OpensByEasiest() const override { return true; }
};

// A ready-made picture for each difficulty.
class DifficultyImageTag : public DifficultyTagBase {
public:
    engine::Ref<engine::Image> _difficultyImage;
    engine::OrderedMap<std::string, engine::Ref<engine::Sprite>> _difficultySprites;
    DESCRIBED(DifficultyImageTag, _difficultyImage, _difficultySprites)

private:
    bool Draw(const ConfigSongDataItem& song) override;
};

// The row of tags on a card. Those of the harder versions show once the easiest has three stars.
class SongTagScript : public engine::Component {
public:
    engine::Ref<DifficultyTag> _firstTag;  // further ones are copies of it

    void UpdateUI(const SongList& songs);
    DESCRIBED(SongTagScript, _firstTag)

private:
    std::vector<engine::Ref<DifficultyTag>> tags_;
};

}  // namespace game
