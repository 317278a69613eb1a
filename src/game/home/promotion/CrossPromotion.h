#pragma once
#include "game/kit/bus/MessageBus.h"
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
};

// A single cell with an app's icon and title. It prefers apps that were not tapped yet, and shows another after a tap.
class ItemCrossPromotionSongList : public ItemCrossPromotion {
public:
    bool fillsItself = true;  // whenever it is enabled; otherwise its list does

    bool Init(const std::string& entry) override { return Apply(entry, true); }
    void OnClickPlay() override;
    bool RanCross();     // whether there was an app to draw
    bool RanAllCross();  // of those tapped, too
    DESCRIBED(ItemCrossPromotionSongList, fillsItself)

private:
    void OnCreated() override;
    void OnEnabled() override;
    bool DrawFrom(const std::vector<std::string>& entries);
    MessageSubscriptions messages_;
};

}  // namespace game
