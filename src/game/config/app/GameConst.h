/*
 * Gives the whole game one place for its shared names, fixed numbers and per-run state. Most texts
 * are compile-time constants, either generated from a list in which name and value are equal or
 * written out where they differ. What changes during play sits in one Variables object that
 * callers reach through OfRun, so a write by one is seen by the next. Addresses and secrets are
 * functions instead, since their values come from the settings at run time.
 */
#pragma once
#include "engine/base/Prelude.h"

namespace game {
// Naming the underlying type makes the enum complete without its enumerators, so Variables can
// hold one by value and this header need not include the song table. The full definition must keep
// int as its type, or the two declarations conflict.
enum class SongListTabType : int;
}

namespace game::GameConst {

// Names that the whole game shares: preferences, files, analytics events, ids of albums. Stored data and the
// analytics of earlier versions know them, so they never change.
// clang-format off

// --- called like their own names
#define GAME_CONST_NAMES(m) \
    m(HEADSET_DAY) m(HEADSET_LIMIT) m(NORMAL_SYNC) m(HEADSET_SYNC) m(PREF_KID_MODE) m(LAST_GAME_VERSION)              \
    m(PASSWORD_ROOM_DAY) m(SONG_CHANGE_DAY) m(PREF_LAST_TIME_OPEN_GAME) m(PREF_PASS_TUTORIAL_DAILYMIX_MAINMENU)       \
    m(PREF_PASS_TUTORIAL_DAILYMIX_RESULTSCREEN) m(PREF_SELECTED_ARTIST_RECOMMEND)                                     \
    m(PREF_TUTORIAL_DAILYMIX_MAINMENU_VALUE) m(PREF_CLICK_TUTORIAL_DAILYMIX_MAINMENU)                                 \
    m(PREF_CLICK_OPEN_DAILYMIX_MAINMENU) m(CP_SEGMENT_USER) m(CACHE_CROSS_ITEM_CLICK) m(CACHE_AB_TEST_INTERVAL)       \
    m(CACHE_AB_TEST_COINSYSTEM) m(CACHE_AB_TEST_BTNPLAYHOME) m(CACHE_AB_TEST_TUTORIAL) m(CACHE_NEW_TUTORIAL_JUN3)     \
    m(CACHE_AB_TEST_TUTORIAL_VERSION) m(CACHE_AB_TEST_SONGLISTUI) m(CACHE_AB_TEST_NOTIFICATIONS_SONGLIST)             \
    m(CACHE_AB_TEST_SONGLIST) m(CACHE_AB_TEST_SONGLIST_VERSION) m(CACHE_AB_TEST_EXPPLAY) m(CACHE_LAST_SONG_CONFIG)    \
    m(CACHE_LAST_LEVEL_CONFIG) m(IS_NEW_USER) m(NOTIFICATIONS_COUNT) m(LOCAL_GLOBAL_TOP) m(LOCAL_FRIENDS_TOP)         \
    m(PREF_RULE_METADATA_FILE) m(PREF_SONG_METADATA_FILE) m(PREF_ARTIST_METADATA_FILE) m(PREF_SELECT_ARTIST_FILE)     \
    m(PREF_CONFIG_GAME_MODEL) m(PREF_CONFIG_LOCALIZATION_MODEL) m(PREF_CONFIG_SONGDATA_VERSION)                       \
    m(PREF_CONFIG_SONGPACK_VERSION) m(PREF_CONFIG_SONGPACK_KWD_VERSION) m(PREF_CONFIG_SONGPACK_KID_VERSION)           \
    m(PREF_ARTIST_DISCOVEY_VERSION) m(PREF_WORD_HUNT_VERSION) m(PREF_KID_MODE_AVATAR_VERSION)                         \
    m(PREF_DEBUG_LOCALIZATION) m(PREF_DEBUG_LOCALIZATION_URL) m(ABOnboadingType) m(ABChangePitch) m(ABPerfectMode)    \
    m(AB_TEST_SMOOTH_SYNC) m(LOAD_FROM_RESOURCES) m(CACHE_TOGGLE_PUSH_NOTIFY_SONG_DISCOUNT) m(ONBOARDING_ONLINE)      \
    m(LIMIT_VIDEO_COUNT) m(LIMIT_VIDEO_DAY) m(DOUBLE_EXP_MAR1) m(CACHE_DOUBLE_EXP_MAR1)                               \
    m(PREF_CONFIG_LEVEL_REWARD_VERSION) m(PREF_CONFIG_DAILY_REWARD_VERSION) m(PLAY_ONLINE_MODE) m(VIEW_LEADERBOARD)   \
    m(CHECK_NEW_USER_FOR_AB_TEST) m(SurveyPopupCountSong) m(ALBUM_PLAYED) m(POPULAR_UNLOCKED) m(TIME_LEFT_FOR_QUEST)  \
    m(SONGIN_BUY_COMMING) m(HINT_UNLOCK_POPULAR) m(OFF_ADS_TUTORIAL) m(EVENT_SAGA_COUNT_SHOW_SONG)                    \
    m(EVENT_SAGA_COUNT_SESSION) m(EVENT_SAGA_COUNT_SONG) m(EVENT_SAGA_YESTERDAY) m(EVENT_SAGA_TOTAL_GOGO_EVENT)       \
    m(EVENT_SAGA_TOTAL_CLOSE_POPUP) m(EVENT_SAGA_TOTAL_COUNT_SONG_AFTER_CLOSE_POPUP)                                  \
    m(PREF_DONE_SURVEY_SONG_SUGGESTION) m(PREF_IS_OLD_USER) m(PREF_BATTLE_TUT) m(PREF_ROTATE_SESSION)                 \
    m(PREF_PERFECT_LINE_POSITION) m(PREF_PERFECT_LINE_SCROLLBAR_VALUE) m(PREF_IS_FIXED_PERFECT_LINE)                  \
    m(PREF_PERFECT_AREA_AP_ONBOARDING_SHOWN) m(PREF_PERFECT_AREA_SETTING_ONBOARDING_SHOWN) m(NORMAL) m(HOT) m(NEW)    \
    m(PREF_FORCE_TUTORIAL_STATE) m(RESULT_UI_AFTER_ONBOARDING) m(GAME_OPEN_SESSION_COUNT)
// The # turns the name into its own text: m(HEADSET_DAY) becomes a constant HEADSET_DAY with the
// value "HEADSET_DAY". Renaming an entry therefore also changes the stored key, and whatever was
// saved under the old one is no longer found. A name that must change in code alone belongs in the
// section with written values.
#define GAME_CONST_NAME(name) inline constexpr const char* name = #name;
// No semicolon is needed, as each expansion brings its own. Both macros are removed right after,
// so they do not leak into the files that include this header.
GAME_CONST_NAMES(GAME_CONST_NAME)
#undef GAME_CONST_NAME
#undef GAME_CONST_NAMES

// --- with a value of their own
inline constexpr const char* PREF_CHEAT_TIME = "isCheat_ForceUseSystemTime";
inline constexpr const char* SOTD_ID = "sotdID";
inline constexpr const char* SOTD_LAST_IDX = "last_sotd_idx";
inline constexpr const char* UNLOCK_TYPE_VIDEO = "UNLOCK_BY_VIDEO";
inline constexpr const char* COUNT_FRIEND = "count_friend_data";
inline constexpr const char* TEMP_SONG_ID = "temp_id_unlock";
inline constexpr const char* TEMP_SONG_ZRMID = "temp_zrmid_unlock";
// Ends with an underscore, so what is appended follows directly, without a separator of its own.
inline constexpr const char* DIS_GEN = "discovery_genre_";
inline constexpr const char* START_CACHE_IDX = "start_cache";
inline constexpr const char* FILE_PATH = "file://";
inline constexpr const char* END_UNIQUE = "song_end_unique";
inline constexpr const char* END_NORMAL = "song_end_normal";
inline constexpr const char* ME_START = "me_start";
inline constexpr const char* ME_RESULT = "me_result";
inline constexpr const char* SONG_RESULT = "song_result";
inline constexpr const char* TAP_UNIQUE = "song_tap_unique";
inline constexpr const char* MUSIC_TUT = "music_tut";
inline constexpr const char* ON_FEVER_NEGATIVE = "on";
// This and the next four shorten INCREMENTAL to INC in the text, and some drop further words, so
// the text cannot be derived from the name by a rule.
inline constexpr const char* INCREMENTAL_INTERSTITIAL_ADS = "INC_FULL_ADS";
inline constexpr const char* INCREMENTAL_TIME_IN_GAME = "INC_TIME_IN_GAME";
inline constexpr const char* INCREMENTAL_TIME_IN_GAMEPLAY = "INC_TIME_GAMEPLAY";
inline constexpr const char* INCREMENTAL_TIME_IN_GAMEPLAY_MP = "INC_TIME_GAMEPLAY_MP";
inline constexpr const char* INCREMENTAL_VIDEO_ADS = "INC_VIDEO_ADS";
inline constexpr const char* ADS_GAME_READY = "fullads_show_ready";
inline constexpr const char* ADS_REQUEST = "fullads_request";
inline constexpr const char* ADS_IMG_REQUEST = "fullads_img_request";
inline constexpr const char* ADS_REQUEST_FAILED = "fullads_request_failed";
inline constexpr const char* ADS_IMG_REQUEST_FAILED = "fullads_img_request_failed";
inline constexpr const char* ADS_SHOW_NOTREADY = "fullads_show_notready";
inline constexpr const char* ADS_IMG_SHOW_NOTREADY = "fullads_img_show_notready";
// Mixed case, unlike "fullads_show_notready" two lines up. The letters are part of the event's
// name; making the style uniform would split its figures into an old and a new event.
inline constexpr const char* ADS_SHOW_NOTREADY_FROM_SOURCE = "FullAds_Show_NotReady_FromSource";
inline constexpr const char* ADS_SHOW_READY_FROM_SOURCE = "FullAds_Show_Ready_FromSource";
inline constexpr const char* ADS_IMG_SHOW_READY_FROM_SOURCE = "FullAds_IMG_Show_Ready_FromSource";
inline constexpr const char* ADS_REQUEST_SUCCESS = "fullads_request_success";
inline constexpr const char* ADS_IMG_REQUEST_SUCCESS = "fullads_img_request_success";
inline constexpr const char* ADS_BEGIN_SHOW = "fullads_show";
inline constexpr const char* ADS_IMG_BEGIN_SHOW = "fullads_img_show";
inline constexpr const char* ADS_FINISH = "fullads_finish";
inline constexpr const char* ADS_IMG_FINISH = "fullads_img_finish";
inline constexpr const char* ADS_CLICK = "fullads_click";
inline constexpr const char* ADS_IMG_CLICK = "fullads_img_click";
// A key for a stored counter, in contrast to the event names around it.
inline constexpr const char* PREF_ADS_CLICK = "pref_fullads_click_counter";
inline constexpr const char* RUBY_RECEIVE_VIDEO_2_2 = "ruby_receive_video_2_2";
inline constexpr const char* RUBY_FROM_VIDEO_REWARDED_NEW_2 = "ruby_from_video_rewarded_new_2";
inline constexpr const char* ADS_EXPIRED = "FullAds_Expired";
inline constexpr const char* ADS_SHOW_FAILED = "fullads_show_failed";
inline constexpr const char* ADS_IMG_SHOW_FAILED = "fullads_img_show_failed";
inline constexpr const char* ADS_SHOW_EXPIRED = "FullAds_Show_Expired";
inline constexpr const char* ADS_SCHEDULE_CHECK_EXPIRED = "FullAds_Schedule_Check_Expired";
inline constexpr const char* BANNERADS_REQUEST = "bannerads_request";
inline constexpr const char* BANNERADS_REQUEST_FAILED = "bannerads_request_failed";
inline constexpr const char* BANNERADS_REQUEST_SUCCESS = "bannerads_request_success";
inline constexpr const char* BANNERADS_READY = "bannerads_ready";
inline constexpr const char* BANNERADS_NOT_READY = "bannerads_not_ready";
inline constexpr const char* BANNERADS_SHOW = "bannerads_show";
inline constexpr const char* BANNERADS_CLICK = "bannerads_click";
inline constexpr const char* GAMEPLAY_BUTTON_BONUS = "bonus";
inline constexpr const char* GAMEPLAY_BUTTON_START = "start";
// This text and the multi one are beginnings that end with an underscore, while bonus and start
// are complete; an exact comparison suits only the latter two.
inline constexpr const char* GAMEPLAY_BUTTON_SIMPLE = "simple_";
inline constexpr const char* GAMEPLAY_BUTTON_MULTI = "multi_";
inline constexpr const char* VIDEOADS_REQUEST = "VideoAds_Request";
inline constexpr const char* VIDEOADS_REQUEST_FAILED = "VideoAds_Request_Failed";
inline constexpr const char* VIDEOADS_REQUEST_SUCCESS = "VideoAds_Request_Success";
inline constexpr const char* VIDEOADS_SHOW_READY = "videoads_show_ready";
inline constexpr const char* VIDEOADS_SHOW_NOTREADY = "videoads_show_notready";
inline constexpr const char* VIDEOADS_SHOW = "videoads_show";
// The name says error but the text says failed, in line with the other show_failed events; filter
// reports by the text.
inline constexpr const char* VIDEOADS_SHOW_ERROR = "videoads_show_failed";
inline constexpr const char* VIDEOADS_FINISH = "videoads_finish";
inline constexpr const char* VIDEOADS_CANCEL = "VideoAds_Cancel";
inline constexpr const char* VIDEOADS_CLICK = "videoads_click";
// Has the same text as VIDEOADS_CLICK, so the event name alone does not tell the two apart. Their
// counters stay separate, because PREF_VIDEOADS_INAD_CLICK and PREF_VIDEOADS_CLICK_COUNTER are
// different keys.
inline constexpr const char* VIDEOADS_INAD_CLICK = "videoads_click";
inline constexpr const char* PREF_VIDEOADS_INAD_CLICK = "pref_videoads_inad_click";
inline constexpr const char* VIDEOADS_EXPIRED = "VideoAds_Expired";
inline constexpr const char* CB_CR_SONGLIST = "CR_SONG_LIST";
inline constexpr const char* CB_CR_LEADERBOARD = "CR_LEADERBOARD";
inline constexpr const char* OGURYADS = "ogury";
inline constexpr const char* IRONSOURCE = "ironsrc";
inline constexpr const char* CACHE_AB_TEST_GAMEPLAY = "ABgameplayjuly7";
// The text carries an ending that the name lacks. Another ending would be another key, under which
// no earlier choice is found.
inline constexpr const char* CACHE_AB_TEST_CONFIG_SONG2 = "CACHE_AB_TEST_CONFIG_SONGSep1";
// The text leaves out LEVEL, so a search for the constant's name finds nothing in stored data.
inline constexpr const char* CACHE_AB_TEST_CONFIG_SONG_LEVEL_VERSION = "CACHE_AB_TEST_CONFIG_SONG_VERSION";
inline constexpr const char* CACHE_AB_TEST_CONFIG_LINK = "CACHE_AB_TEST_CONFIG_LINKSep1";
inline constexpr const char* CACHE_LANGUAGE = "cache_language";
inline constexpr const char* PARSE_DATA_KEY = "data";
inline constexpr const char* PARSE_DATA_TOTAL_STAR = "totalStar";
inline constexpr const char* PARSE_DATA_TOTAL_CROWN = "totalCrown";
// Table and column names have to match the stored ones letter by letter, including the capital
// here and the mixed styles of "fbUsername" and "facebook_id" below.
inline constexpr const char* PARSE_DATA_TABLE_USER = "User";
inline constexpr const char* PARSE_DATA_COLLUM_USERNAME = "fbUsername";
inline constexpr const char* PARSE_DATA_COLLUM_USERID = "facebook_id";
inline constexpr const char* PARSE_DATA_COLLUM_SCORE = "score";
inline constexpr const char* PARSE_USER_AVATAR_URL_KEY = "fbAvatar";
inline constexpr const char* PARSE_USER_COVER_URL_KEY = "fbCover";
inline constexpr const char* PARSE_USER_EMAIL_KEY = "fbEmail";
inline constexpr const char* PARSE_CHALLENGE_BEGINNER = "beginner";
inline constexpr const char* PARSE_CHALLENGE_SKILLED = "skilled";
inline constexpr const char* PARSE_CHALLENGE_MASTER = "master";
inline constexpr const char* LOCAL_CHALLENGE_MYSCORE = "CHALLENGE_MYSCORE";
inline constexpr const char* LOCAL_CHALLENGE_WORLDSCORE = "CHALLENGE_WORLDSCORE";
inline constexpr const char* playerPrefsTutorial = "tutorial2";
inline constexpr const char* USER_AVATAR_SIZE = "normal";
inline constexpr const char* KEY_DAILY_REWARD = "DailyReward";
inline constexpr const char* USER_INVITED_FRIENDS = "1111210123";
inline constexpr const char* USER_DATA_DAILYQUEST = "QuestService";
inline constexpr const char* GAMEPLAY_EFFECT = "Jump";
inline constexpr const char* PARSE_CHALLENGE_SCORE_KEY = "parse_key_zz";
inline constexpr const char* PREF_CONFIG_LEVEL_VERSION = "Pref_Level_Version";
// The stored key speaks of a quest and the constant of a shop; any other code using this text
// would share the same value.
inline constexpr const char* PREF_CONFIG_COSMETIC_SHOP_VERSION = "Pref_Quest_Version";
inline constexpr const char* PREF_CONFIG_SURVERY_VERSION = "Pref_Survey_Version";
inline constexpr const char* USER_DATA_PROFILE = "ProfileService";
inline constexpr const char* USER_LOG_ACTION = "ActionService";
inline constexpr const char* LOCAL_RANK_CACHE = "LocalRankCache";
// The leading space belongs to the key, here and in the next two. Trimming it would look under a
// different key and miss what is stored.
inline constexpr const char* DEVICE_ID_PREF = " DEVICE_ID_PREF";
inline constexpr const char* FAVORITE_PREF = " FAVORITE_PREF_SONGS";
inline constexpr const char* Onboading = " onboading";
// piano is in small letters and Guitar below has a capital, so these keys cannot be built from one
// prefix and an instrument name in a single style.
inline constexpr const char* CheckLockCommandSonglistPiano = "CheckLockCommandSonglist_piano";
inline constexpr const char* CheckLockCommandSonglistGuitar = "CheckLockCommandSonglist_Guitar";
inline constexpr const char* ABSmoothness = "AB_ABSmoothness";
inline constexpr const char* AB_gameplayparam = "AB_gameplayparam_july1_2017";
inline constexpr const char* HIT_SCREEN = "HIT_SCREEN_TRACK_";
inline constexpr const char* ABTestLife = "ABTestLife_July3_2017";
inline constexpr const char* iconNotify = "notify_icon_small";
inline constexpr const char* iconNotifySmall = "notify_icon_small_s";
// The text has GACH where the name has GACHA. Moving this constant to the generated list above
// would silently change the key.
inline constexpr const char* PREF_CONFIG_GACHA_VERSION = "PREF_CONFIG_GACH_VERSION";
inline constexpr const char* ITEM_GACHA = "item-gacha";
inline constexpr const char* INDEX_CURR_SONG_POPULAR = "ID_CURR_SONG_POPULAR";
inline constexpr const char* POPULARSONG_DAY = "popularSong_Day";
inline constexpr const char* POPULARSONG_SESSION_USER = "popularSong_Session_user";
inline constexpr const char* IS_START_PLAY_SAGA_EVENT = "is_start_play_saga_event";
inline constexpr const char* LIST_SONG_REWARD_PLAYED = "list_song_reward_played";
inline constexpr const char* FORCE_SHOW_REWARD_REVIVE_COUNT = "force_show_reward_revive_count";
inline constexpr const char* AVARTAR_COMMON = "Common";
inline constexpr const char* AVARTAR_EPIC = "Epic";
inline constexpr const char* AVARTAR_LEGENDARY = "Legendary";
inline constexpr const char* AVARTAR_RARE = "Rare";
inline constexpr const char* AVARTAR_FACEBOOK = "Facebook";
inline constexpr const char* PLATFORM_IOS = "ios";
inline constexpr const char* PLATFORM_ANDROID = "android";
inline constexpr const char* BATTLE_RANK_TUT = "battle_rank_tut";
// Compare territories as whole texts: "Global" is also the beginning of "Global (ex China)", so a
// test for the prefix would accept both.
inline constexpr const char* TERRITORY_FREE = "Free";
inline constexpr const char* TERRITORY_CHINA = "China";
inline constexpr const char* TERRITORY_JAPAN = "Japan";
inline constexpr const char* TERRITORY_GLOBAL = "Global";
inline constexpr const char* TERRITORY_GLOBAL_EX_CHINA = "Global (ex China)";
// Two-letter country codes in small letters, whereas the ISO standard writes them in capitals;
// bring a code to small letters before comparing.
inline constexpr const char* COUNTRY_CODE_JAPAN = "jp";
inline constexpr const char* COUNTRY_CODE_CHINA = "cn";
inline constexpr const char* PREF_VIDEOADS_CLICK_COUNTER = "pref_videoads_click_counter";
inline constexpr const char* ACCEPT_TERMS_CHAT = "Accept_Terms_Chat";
inline constexpr const char* REASON_RED_TILE = "red_tile_note";
inline constexpr const char* REASON_WRONG_TILE = "wrong_note";
inline constexpr const char* REASON_OUT_SCREEN = "tile_go_out_of_screen";
inline constexpr const char* FAIL_REPLAY = "fail_replay";
inline constexpr const char* CONFIG_TUTORIAL_SONG_RES_NAME = "Noctavia_SongData_Tutorial";
inline constexpr const char* CACHE_SONGLIST_FILE_URL = "songlist_file_url";
inline constexpr const char* TRACKING_REFERER_LOGED_EVENT = "REFERER_LOGED_EVENT";
inline constexpr const char* TRACKING_REFERER_SOURCE = "REFERER_SOURCE";
inline constexpr const char* TRACKING_REFERER_CAMPAIGN = "REFERER_CAMPAIGN";
// Keeps the TRACKING_ prefix in its text, while the three above drop it.
inline constexpr const char* TRACKING_REFERER_CAMPAIGN_ID = "TRACKING_REFERER_CAMPAIGN_ID";

// --- numbers and switches
inline constexpr int FAVORITE_PACK_ID = 10000;
inline constexpr int LIMIT_LIST_SONG_PLAYED = 120;
inline constexpr int LIMIT_HISTORY_BATTLE_RANKING = 10;
inline constexpr int MAX_SHOWN_HEADSET = 3;
// A compile-time constant; its counterpart for headsets, HEADSET_SYNC_VAL, lives in Variables
// because it can change during a run.
inline constexpr float NORMAL_SYNC_VAL = 0.03f;
inline constexpr int PRIME_ALBUM_ID = 100001;
inline constexpr float MIN_NOTE_OVERLAPPED = 2.5f;
inline constexpr float TIME_JUMP_CATEGORY = 0.35f;
inline constexpr float TIME_PER_FRAME_LIMITED = 0.015f;
inline constexpr float TIME_WAIT_STEP_LOADING = 0.02f;
inline constexpr int NUMBER_TILES_TUTORIAL = 5;
inline constexpr bool isEncypt = true;
inline constexpr int MAX_LIFE = 15;
inline constexpr int TIME_UPDATE_LEVEL_RANKING = 120;
inline constexpr bool IsActiveLog = false;
inline constexpr bool ON_GM_TOOL = false;
inline constexpr int BUFFER_SIZE = 30;
inline constexpr int ITEM_SIZE = 325;
inline constexpr int ITEM_CHILD_SIZE = 260;
inline constexpr float PACK_TIME_SCALE_1 = 0.25f;
inline constexpr float PACK_TIME_SCALE_2 = 0.3f;
inline constexpr int AB_TEST_DATA_MODEL_VERSION = 2;
inline constexpr float POS_DOWN_ANIM_SWICH = 2300;
inline constexpr int DONE_SURVEY_NUM = 9999;
inline constexpr int STATIC_RANK_TOP_10 = 10;
inline constexpr int NEW_SONG_ALBUM_ID = 1000036;
inline constexpr int CHRISTMAS_SONG_ALBUM_ID = 1000004;
// The compiler deduces std::array<int, 2> from the two ids. A third id changes the type, so loop
// over the list instead of relying on two entries.
inline constexpr std::array FEATURED_ARTIST_ALBUM_IDS{1000054, 1000055};
// Differs from isEncypt only in its first letter and is defined from it, so the two cannot drift
// apart; change the other one.
inline constexpr bool IsEncypt = isEncypt;
inline constexpr bool BUILD_LIVE = false;
// A single character, not a text. Appending it to a std::string works, but adding it to one of the
// const char* constants would move the pointer instead of joining texts.
inline constexpr char SEPERATOR_VERTICAL_DASH = '|';
inline constexpr const char* VERSION = "1.0.3";
// GameInfo turns this into a number with std::stoi when it is constructed: "21" gives 21. A text
// that does not start with a number, or one too large for an int, would throw there.
inline constexpr const char* BUILD_NUMBER = "21";

// --- the clicks on an advertisement that analytics is told of
inline constexpr std::array LOG_ADS_CLICK_LIST{1, 2};
// Not in ascending order, so look a count up by going through the list; a binary search needs
// sorted values and could miss one.
inline constexpr std::array LOG_VIDEOADS_INAD_CLICK_LIST{4, 2};
// By this list the 12th and 14th clicks are told and the 13th is not. It has five entries against
// two in the lists above, so the types differ, and a function taking any of them must be a
// template or accept a span.
inline constexpr std::array LOG_VIDEOADS_CLICK_LIST{12, 14, 18, 21, 27};
// clang-format on

// --- what changes while the game runs, and is forgotten with the run
struct Variables {
    // Lies far from any usual scroll position and leaves 0 free to mean a list scrolled to its
    // start. A float holds -100000 exactly, so testing with == is reliable.
    static constexpr float kNowhere = -100000;  // a list that was not scrolled yet
    // Defined in the source file, where the enumerators are known; SONGLIST_CHACHE_TAB gets its
    // first value there.
    Variables();

    float HEADSET_SYNC_VAL = 0.5f;  // in place of NORMAL_SYNC_VAL
    // Every name repeats its initialiser because = applies to one name only; a position added
    // without it would be left uninitialised.
    float SONGLIST_SONGS_POS_Y = kNowhere, SONGLIST_NORMAL_POS_Y = kNowhere, SONGLIST_PREMIUM_POS_Y = kNowhere;
    float SONGLIST_FAVORITE_POS_Y = kNowhere, SONGLIST_EVENT_POS_Y = kNowhere, SONGLIST_ALBUM_POS_Y = kNowhere;
    // Unlike the scroll positions, these have no mark for not chosen yet: 0 is also a valid first
    // index.
    int CACHE_INDEX_SONGS_TAB = 0, CACHE_INDEX_ALBUM_TAB = 0, CACHE_INDEX_CHART_TAB = 0, CACHE_INDEX_FAVORITE_TAB = 0;
    // Has no initialiser here, as no enumerator is visible; another constructor would have to set
    // it as well.
    SongListTabType SONGLIST_CHACHE_TAB;  // shown last
    bool SONGLIST_FORCELEVEL = false;
    int HINT_GAMEPLAY = 0;
    bool isPlayAuto = false;
};
// Returns a reference to shared state. Bind it with Variables&, since plain auto would make a copy
// whose changes nobody else sees.
Variables& OfRun();

// --- addresses and names that whoever runs the game decides: see the settings
std::string LINK_FACEBOOK_APP();
std::string APP_ICON_URL();
std::string FACEBOOK_URL();
std::string FLAG();  // the folder of the countries' flags
std::string TrackViewName();
std::string UNITYADS();
// A pattern, not a finished address: frame 3 ends in "/RankedFrames/3.png" once the placeholder is
// filled in.
std::string formatRankedFrame();  // {0}: the frame
std::string formatAvatar();       // {0}: its kind, {1}: the picture

// --- secrets: likewise
std::string formatFbAvatar();  // {0}: the user; holds the game's access token
std::string KEY_ZRM_KWD();     // these three are the content service's keys, one for each of its modes
std::string KEY_ZRM_NORMAL();
std::string KEY_ZRM_APPROVAL();
// Files already enciphered need the key they were written with, so changing this setting leaves
// them unreadable.
std::string SecretKey();            // enciphers the game's files
std::string GetOldEncryptionKey();  // enciphers its configuration files
std::string GetEncryptionKey();

}  // namespace game::GameConst
