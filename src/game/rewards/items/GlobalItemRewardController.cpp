/*
 * Turns three kinds of reward signal into rows and opens the item reward popup with them. RowsOf
 * and IsQueueable are overloaded for the signals, so that the Listen template can treat them
 * alike, and LoadPopupInternal is where both the plain and the awaited path end. The controller
 * passes itself along with the rows, which is how the popup reaches the custom background and the
 * tutorial event. The installer declares the signals first and resolves the controller once the
 * container is built.
 */
#include "game/rewards/items/GlobalItemRewardController.h"

#include <fmt/format.h>

#include "engine/base/text/Format.h"
#include "game/config/ConfigManager.h"
#include "game/kit/composition/GameFeatureInstaller.h"
#include "game/kit/container/ContainerBuilder.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/signals/SignalBus.h"
#include "game/kit/signals/SignalBusRegistration.h"
#include "game/rewards/items/ItemManager.h"
#include "game/songs/SongTitle.h"
#include "game/songs/table/ConfigSongData.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/views/SV_Root.h"

namespace game {
namespace {

using Row = GlobalItemRewardPopupData;
using Rows = std::vector<Row>;

// Wraps an icon that is already at hand as a task, so that a row needs to carry nothing but a
// loader.
engine::Task<Row::Icon> AtOnce(Row::Icon icon) { co_return icon; }
// A null icon gives an empty loader. The popup tests for that and leaves the row with its default
// icon.
RewardIconLoader LoaderOf(Row::Icon icon) {
    return icon ? RewardIconLoader([icon] { return AtOnce(icon); }) : RewardIconLoader();
}

// The answer is null when the song table is not there or the lookup finds nothing, so callers have
// to check it.
SongPtr FindSong(int id) {
    const auto& songs = ConfigManager::Instance().configSongData();
    return songs ? songs->GetSongDataItemById(id) : nullptr;
}

Rows RowsOf(const GlobalItemRewardShowManyItemSignal& signal) { return signal.ItemDataList; }
// A loader in the signal wins over its icon. The amount is passed as a number, which picks the
// constructor that formats it.
Rows RowsOf(const GlobalItemRewardShowSimpleItemSignal& signal) {
    return {{Row::Kind::SimpleItem, signal.Name, signal.Description,
             signal.IconLoader ? signal.IconLoader : LoaderOf(signal.Icon), signal.Amount}};
}
// An unknown song gives no rows, and LoadPopupInternal then opens nothing. Rows that come
// ready-made in a many-item signal do not pass this check.
Rows RowsOf(const GlobalItemRewardShowSongSignal& signal) {
    if (FindSong(signal.SongId)) return {Row::OfSong(signal.SongId)};
    LogV2::LogWarning(fmt::format(
        "[GlobalItemRewardController] SongId '{}' not found in config. Skipping reward popup.", signal.SongId));
    return {};
}

// The many-item signal carries its own choice; the other signals fall to the overload below and
// can be queued.
bool IsQueueable(const GlobalItemRewardShowManyItemSignal& signal) { return signal.Queueable; }
bool IsQueueable(const auto&) { return true; }

}  // namespace

Row::GlobalItemRewardPopupData(Kind kind, std::string name, std::string description, RewardIconLoader loader,
                               std::string amountText, int songId)
    : PopupType(kind),
      Name(std::move(name)),
      Description(std::move(description)),
      IconLoader(std::move(loader)),
      AmountText(std::move(amountText)),
      SongId(songId) {}
// Negative amounts are raised to 0 before they become text: 5 gives "×5" and -3 gives "×0". The
// constructors that take a number end here, and this one hands over to the one that takes text.
Row::GlobalItemRewardPopupData(Kind kind, std::string name, std::string description, RewardIconLoader loader,
                               int amount, int songId)
    : Row(kind, std::move(name), std::move(description), std::move(loader),
          engine::Format("×{0:N0}", std::max(amount, 0)), songId) {}
Row::GlobalItemRewardPopupData(Kind kind, std::string name, std::string description, Icon icon, int amount, int songId)
    : Row(kind, std::move(name), std::move(description), LoaderOf(icon), amount, songId) {}
Row::GlobalItemRewardPopupData(Kind kind, std::string name, std::string description, std::string amountText, Icon icon,
                               int songId)
    : Row(kind, std::move(name), std::move(description), LoaderOf(icon), std::move(amountText), songId) {}

// An unknown song still gives a row, with empty texts and the id kept. The amount text becomes
// "×0", but the popup builds a song card from the id alone.
Row Row::OfSong(int songId) {
    const SongPtr song = FindSong(songId);
    return {Kind::Song, song ? TitleOf(*song) : "", song ? ArtistOf(*song) : "", RewardIconLoader(), 0, songId};
}

// The texts are looked up by keys made from the id: "Coin" reads "item.Coin" for the name and
// "item.Coin.use" for the description. An item without an icon gets an empty loader.
Row Row::OfItem(const std::string& itemId, int amount) {
    return {Kind::SimpleItem, LocalizationData::Get("item." + itemId), LocalizationData::Get("item." + itemId + ".use"),
            ItemManager::GetItemIcon(itemId), amount};
}

GlobalItemRewardController::GlobalItemRewardController(SignalBus& signalBus) {
    Listen<GlobalItemRewardShowSimpleItemSignal>(signalBus);
    Listen<GlobalItemRewardShowSongSignal>(signalBus);
    Listen<GlobalItemRewardShowManyItemSignal>(signalBus);
    // The object is held here until a popup takes it in OnAfterShow; a second signal before that
    // replaces the first.
    subscriptions_.Add(signalBus.Subscribe<GlobalItemRewardCustomBg>(
        [this](const GlobalItemRewardCustomBg& signal) { CustomBgObject = signal.BgObject; }));
    subscriptions_.Add(signalBus.Subscribe<GlobalItemRewardTutorialSignal>(
        [this](const GlobalItemRewardTutorialSignal& signal) { TutorialDataHandler(signal.TutorialData); }));
}

template <class Signal>
void GlobalItemRewardController::Listen(SignalBus& bus) {
    // The task is dropped here, so whoever fires the signal does not wait for the popup.
    subscriptions_.Add(bus.Subscribe<Signal>(
        [this](const Signal& signal) { LoadPopupInternal(RowsOf(signal), IsQueueable(signal), false); }));
    // The task is returned here, which lets the sender wait until the popup is loaded or queued.
    subscriptions_.Add(bus.SubscribeAsync<Signal>([this](Signal signal, engine::CancelToken) {
        return LoadPopupInternal(RowsOf(signal), IsQueueable(signal), true);
    }));
}

// The rows are taken by value because the coroutine can outlast the signal they were made from.
engine::Task<> GlobalItemRewardController::LoadPopupInternal(Rows rows, bool queueable, bool isAwaited) {
    if (rows.empty()) co_return;
    const GlobalItemRewardPopupDataList data{std::move(rows), this};
    if (isAwaited) co_await SV_Root::Instance().LoadPopupAsync(PopupID::GlobalItemRewardPopup, data, queueable);
    else SV_Root::Instance().LoadPopup(PopupID::GlobalItemRewardPopup, data, queueable);
}

// Declares the signals in the game's scope, and makes their controller.
class GlobalItemRewardInstaller : public GameFeatureInstaller {
public:
    bool CanInstall() const override { return true; }
    void Install(ContainerBuilder& builder) override {
        DeclareSignal<GlobalItemRewardShowSimpleItemSignal>(builder, true);
        DeclareSignal<GlobalItemRewardShowSongSignal>(builder, true);
        DeclareSignal<GlobalItemRewardShowManyItemSignal>(builder, true);
        DeclareSignal<GlobalItemRewardCustomBg>(builder);
        DeclareSignal<GlobalItemRewardTutorialSignal>(builder);
        GameFeatureInstaller::Install(builder);
        builder.Register<GlobalItemRewardController>(Lifetime::Singleton);
    }
    // Resolving the controller runs its constructor, and that is what subscribes to the signals.
    // Nobody has to ask for the controller by name.
    void OnContainerBuilt(Container& container) override { container.Resolve<GlobalItemRewardController>(); }
    DESCRIBED(GlobalItemRewardInstaller)
};

}  // namespace game
