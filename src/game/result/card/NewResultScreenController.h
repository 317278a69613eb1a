#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Image;
class Label;
class Particles;
class Sprite;
}  // namespace engine

namespace game {

class LoadWebImage;

// The counts of the four judgements.
class SongAccuracyTextUI : public engine::Component {
public:
    enum class PointType : int { Perfect = 0, Great = 1, Good = 2, Bad = 3 };
    struct Data {
        int perfect = 0, great = 0, good = 0, bad = 0;
    };
    engine::Ref<engine::Label> _perfectPoint, _greatPoint, _goodPoint, _badPoint;
    engine::Ref<engine::Entity> _perfectPointContainer, _greatPointContainer, _goodPointContainer, _badPointContainer;

    void ShowPart(const Data& data, float part) const;  // of each count
    void SetActivePointType(PointType type, bool isActive) const;
    DESCRIBED(SongAccuracyTextUI, _perfectPoint, _greatPoint, _goodPoint, _badPoint, _perfectPointContainer,
              _greatPointContainer, _goodPointContainer, _badPointContainer)
};

// The score with the judgements, in one of two layouts, and the badge of a clean play.
class SongPointController : public engine::Component {
public:
    engine::Ref<engine::Label> _levelPoint;
    engine::Ref<SongAccuracyTextUI> _songAccuracyTextUI, _newSongAccuracyTextUI;
    engine::Ref<engine::Image> _badgeImage;
    std::vector<engine::Ref<engine::Sprite>> _badgeSprites;  // all perfect, without a slip, finished

    SongAccuracyTextUI* GetAccuracyTextContainer() const;
    engine::Routine ShowPoint(int levelPoint, SongAccuracyTextUI::Data data,
                              float eachAnimTime);  // 1 / that many seconds
    void ShowBadgeIfCan(float badgeAnimTime) const;
    void SetActivePointType(SongAccuracyTextUI::PointType type, bool isActive) const;
    DESCRIBED(SongPointController, _levelPoint, _songAccuracyTextUI, _newSongAccuracyTextUI, _badgeImage, _badgeSprites)
};

// Three stars and three crowns that pop in one by one.
class StarAndCrownController : public engine::Component {
public:
    std::vector<engine::Ref<engine::Entity>> _starsAndCrowTransform, _starAndCrowBG;
    engine::Routine ShowStarAndCrow(int sumOfStarAndCrow, float animTime);
    DESCRIBED(StarAndCrownController, _starsAndCrowTransform, _starAndCrowBG)

private:
    void OnCreated() override;
};

// The cover with the song's names, in the colour of its difficulty.
class SongCoverController : public engine::Component {
public:
    engine::Ref<engine::Image> _songDifficultyImage;
    engine::Ref<engine::Label> _songNameText, _artistNameText;
    std::vector<engine::Ref<engine::Sprite>> _difficultySprites;  // easy to hell, then any other; the last one repeats
    std::vector<engine::Color> _difficultyColors;
    engine::Ref<engine::Particles> _circleGlow;
    engine::Ref<LoadWebImage> _loadWebImage;

    void UpdateInfo(int songID, const std::string& songName, const std::string& artistName,
                    const std::string& difficultyState, const std::string& songCoverUrl) const;
    DESCRIBED(SongCoverController, _songDifficultyImage, _songNameText, _artistNameText, _difficultySprites,
              _difficultyColors, _circleGlow, _loadWebImage)
};

// The result card that counts the four judgements (templates/result/JudgementCard). The result scene uses only its
// new-record frame, and leaves the rest to HomeUISongResultCardView.
class NewResultScreenController : public engine::Component {
public:
    engine::Ref<SongCoverController> _songCoverController;
    engine::Ref<SongPointController> _songPointController;
    engine::Ref<StarAndCrownController> _starAndCrowController;
    engine::Ref<engine::Component> _newResultScrollAnim;
    engine::Ref<engine::Entity> _newRecordFrame, _newRecordGO;
    float _eachStarAnimTime = 0.2f, _eachTextAnimTime = 1, _badgeAnimTime = 0.5f;
    engine::Event<> OnAnimationCompelete;

    void UpdateInfo() const;
    void Activate();  // plays the animation, once
    void SetIsNewHighScore(bool isNewHigh);
    void PlayNewRecordEffect() const;
    void SetActivePointType(SongAccuracyTextUI::PointType type, bool isActive) const;
    DESCRIBED(NewResultScreenController, _songCoverController, _songPointController, _starAndCrowController,
              _newResultScrollAnim, _newRecordFrame, _newRecordGO, _eachStarAnimTime, _eachTextAnimTime, _badgeAnimTime,
              OnAnimationCompelete, UpdateInfo, Activate, SetIsNewHighScore)

private:
    void OnDisabled() override;
    engine::Routine PlayAnimation();

    engine::Started animation_;
    bool isNewHighScore_ = false, animationFinished_ = false;
};

}  // namespace game
