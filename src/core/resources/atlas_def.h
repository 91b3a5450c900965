/*
 * Gives the code constants for atlas names, so that a name is spelled in one place. The part
 * before the slash in a name such as "Shop/coin" is a name of this kind, and `AssetIndexes::KeyOf`
 * cuts it out for the pack index. Lookups there compare the text exactly, including upper and
 * lower case.
 */
#pragma once

#include <string_view>

/// Names of some of the sprite atlases that the code uses.
struct AtlasDef {
    // The text counts, not the identifier, and the two often differ: `ChapterAtlas` holds
    // "Chapter" and `MaObject3` holds "MapObject3". An identifier can be renamed freely along with
    // its uses, but a changed text asks for a different atlas. Being `constexpr`, the members are
    // implicitly inline and need no definition in a source file.
    static constexpr std::string_view Login = "Login", ChapterAtlas = "Chapter", Invade = "Inavde",
                                      AllActivity = "AllActivity", Vegetation = "Vegetation",
                                      AnncouncementsAndMailAtlas = "AnnouncementsAndMail", SettingAtlas = "Setting",
                                      Task = "Task", Friend = "Friend", BaseCamp = "BaseCamp",
                                      SequenceFrame = "SequenceFrame", Shop = "Shop", UserInfor = "UserInfor",
                                      MajorFestivalsActivity = "MajorFestivalsActivity",
                                      MajorFestivalsActivity2 = "MajorFestivalsActivity2",
                                      MajorFestivalsMapObject = "MajorFestivalsMapObject",
                                      PurchaseSpecialItem = "PurchaseSpecialItem", CreatureAvatar = "CreatureAvatar",
                                      CreatureSkin = "CreatureSkin", CreatureSkinAvatar = "CreatureSkinAvatar",
                                      EvolovSystem = "EvolutionSystem", HandBookUI = "Handbook",
                                      AllianceDamageRanking = "AllianceDamageRanking", LeagueUI = "League",
                                      MapObjectMsg = "MapObjectMsg", MountainsSeas = "MountainsSeas",
                                      MountainsSeasGuide = "MountainsSeasGuide", MaObject3 = "MapObject3",
                                      MaObject2 = "MapObject2", MaObject1 = "MapObject1",
                                      NewMandatoryGuide = "NewMandatoryGuide", Happyforward = "Happyforward",
                                      YearAttendance = "YearAttendance", NewHandBook = "NewHandBook";
};
