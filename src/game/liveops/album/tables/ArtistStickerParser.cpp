#include "game/liveops/album/tables/ArtistStickerParser.h"

#include "engine/base/json/Json.h"
#include "engine/host/ScriptCommands.h"
#include "engine/scene/World.h"
#include "engine/ui/RectBox.h"
#include "game/assets/files/FileUtilities.h"
#include "game/assets/sources/FileLoader.h"
#include "game/config/features/EventFeatures.h"
#include "game/config/features/FeatureConfig.h"
#include "game/kit/Singleton.h"
#include "game/kit/logging/LogV2.h"

namespace game {

namespace {

constexpr const char *kFile = "artist_sticker_config.json", *kResource = "artist_sticker_config";

std::optional<std::vector<CollectionBookConfig>> ReadPages(std::string_view text) {
    std::vector<CollectionBookConfig> pages;
    if (!engine::ReadJson(pages, text).empty() || pages.empty()) return {};
    return pages;
}

FileLoader::Verdict CheckPages(std::string_view text, std::size_t) {
    if (ReadPages(text)) return {};
    return LoadFault{.reason = "no pages"};
}

}  // namespace

std::vector<CollectionBookConfig>& ArtistStickerParser::BookConfigList() {
    static engine::PerRun<std::vector<CollectionBookConfig>> pages;
    return *pages;
}

bool ArtistStickerParser::LoadFromJson(std::string_view text) {
    auto pages = ReadPages(text);
    if (pages) BookConfigList() = std::move(*pages);
    return pages.has_value();
}

engine::Task<> ArtistStickerParser::Load(Callback callback) {
    if (std::exchange(isLoading_, true)) return {};
    return LoadFrom(shared_from_this(), std::move(callback));
}

engine::Task<> ArtistStickerParser::LoadFrom(std::shared_ptr<ArtistStickerParser> me, Callback callback) {
    const std::string link = Singleton::FeatureConfig().ArtistCollection.Config().StickerPositionLink;
    try {
        FileLoader loader = FileLoader::Create();
        if (!link.empty()) loader.AddUrlSource(link, true, FileUtilities::GetWritablePath(kFile));
        loader.AddFileSource(FileUtilities::GetWritablePath(kFile)).AddResourceSource(kResource).WithCheck(&CheckPages);
        const FileLoader::Outcome outcome = co_await loader.Load();
        if (outcome.source && LoadFromJson(outcome.bytes)) {
            if (callback) callback(BookConfigList());
        } else {
            LogV2::LogError("[ArtistStickerParseConfig] Failed to load config from " + link + ": " +
                            (outcome.faults.empty() ? "" : outcome.faults.back().reason));
        }
    } catch (const engine::Cancelled&) { throw; } catch (const std::exception& error) {
        LogV2::LogError("[ArtistStickerParseConfig] Exception while loading from " + link + ": " + error.what());
    }
    me->isLoading_ = false;
}

// ---------------------------------------------------------------- for authors
void ArtistStickerParser::Scan() {
    std::vector<CollectionBookConfig> pages;
    for (const CollectionBookConfigMono* page : GetCollectionBooksForScan()) {
        CollectionBookConfig& read = pages.emplace_back();
        read.BookDirection = page->BookDirection;
        read.SetId = page->ArtistCollectionSetId;
        for (const auto* sticker : page->Owner().GetAllBelow<ArtistStickerConfigMono>(engine::Inactive::Include)) {
            const engine::RectBox* box = engine::RectBox::Of(sticker->Owner());
            if (!box) continue;
            const engine::Vec3 at = sticker->Owner().LocalPosition();
            read.ArtistUIConfigs.push_back(
                {sticker->ArtistName, box->Width(), box->Height(), sticker->Owner().LocalAngles().z, {at.x, at.y}});
        }
    }
    BookConfigList() = std::move(pages);
    SaveToJson();
}

std::vector<CollectionBookConfigMono*> ArtistStickerParser::GetCollectionBooksForScan() {
    return engine::TheWorld().FindAll<CollectionBookConfigMono>(engine::Inactive::Include);
}

void ArtistStickerParser::SaveToJson() {
    FileUtilities::SaveFile(engine::WriteJson(BookConfigList(), engine::JsonForm::Indented), GetOutputPath(), true);
    LogV2::Log("[ArtistStickerParseConfig] Saved to: " + GetOutputPath());
}

std::string ArtistStickerParser::GetOutputPath() { return FileUtilities::GetWritablePath(kFile); }

namespace {
AT_LOAD(engine::AddScriptCommand("stickers", [](std::span<const std::string>) { ArtistStickerParser::Scan(); }));
}  // namespace

}  // namespace game
