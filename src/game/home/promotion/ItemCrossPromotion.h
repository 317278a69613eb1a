#pragma once
#include "game/kit/bus/Message.h"
#include "game/songlists/list/CellView.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace game {

// A tile that advertises another app of ours: its banner, and a tap that opens its link. It logs an impression each
// time it comes into view.
class ItemCrossPromotion : public ItemInSongList {
public:
    engine::Ref<engine::Image> img;
    engine::Ref<engine::Label> lblTitle;

    virtual bool Init(const std::string& entry);  // false: too few fields, and nothing changes
    virtual void OnClickPlay();
    void OnClickButtonCard() override { OnClickPlay(); }
    bool IsInCamera() const;
    static std::string TextOf(const std::string& key);  // a key without a text is shown as it is
    DESCRIBED(ItemCrossPromotion, img, lblTitle, OnClickPlay)

protected:
    bool Apply(const std::string& entry, bool asCell);
    void ShowTitle(const Message& = {});
    void OnFrame() override;
    void OnDisabled() override { viewInScene = false; }

private:
    engine::Routine DownloadIMG(std::string address);

    std::string link, customEvent, customEventImp, locallizeTitle;
    bool inited = false, viewInScene = false;
    engine::Started download_;
    std::optional<engine::Color> emptyColor_;  // of a tile whose picture is on its way
};

}  // namespace game
