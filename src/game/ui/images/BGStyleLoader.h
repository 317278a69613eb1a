#pragma once

namespace engine {
class Image;
}  // namespace engine

namespace game {

class UIGradient;

// Gives a card the background of a style, and a small picture from the web for its corner.
class BGStyleLoader : public engine::Component {
public:
    engine::Ref<UIGradient> uiGradient;
    engine::Ref<engine::Image> img, imgCorner;

    void SetId(std::string id);
    void SetIdCorner(std::string url);
    void Refresh();
    engine::Task<> RefreshCornerImg();
    DESCRIBED(BGStyleLoader, _id, _cornerId, uiGradient, img, imgCorner, SetId, Refresh)

private:
    void OnFirstFrame() override;
    void OnDisabled() override;
    std::string _id, _cornerId;
};

}  // namespace game
