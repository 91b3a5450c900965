/*
 * Feeds broken content files to the loaders and checks that each load gives null and one log line
 * with the name that was asked for. Files go into a ContentFolder, whose error list is cleared
 * before each load so that lines can be matched exactly. Packs get the same treatment through
 * PackFile::Open. The last test covers curve files that layouts refer to by name, both a good name
 * and a wrong one.
 */
#include <gmock/gmock.h>

#include "engine/assets/content_folder.h"
#include "engine/assets/pack.h"
#include "engine/assets/template.h"
#include "engine/audio/sound_clip.h"
#include "engine/base/clock.h"
#include "engine/base/zip.h"
#include "engine/draw/material.h"
#include "engine/draw/picture.h"
#include "engine/motion/clip.h"
#include "engine/motion/curve_file.h"
#include "engine/motion/particles.h"
#include "engine/motion/skeleton_plan.h"
#include "engine/text/font.h"

using testing::AllOf;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

struct DamagedFile {
    // The objects that typeid refers to live until the program ends, so keeping a reference is
    // enough.
    const std::type_info& kind;
    const char* ending;
    const char* content;
};

/// A missing or damaged file of any kind loads as null, and one log line names it.
TEST(DamagedFiles, OfAnyKindLoadAsNullWithOneLogLine) {
    // Some entries break off early, while others are well-formed JSON with a wrong value, such as
    // a number where a list of packs belongs.
    const DamagedFile files[] = {
        {typeid(Template), ".json", R"({"name": "cut", "children": [{)"},
        {typeid(Template), ".json", "[1, 2]"},
        {typeid(Picture), ".png", "\x89PNG\r\n\x1a\n cut short"},
        {typeid(Picture), ".jpg", "\xff\xd8\xff\xe0"},
        {typeid(Picture), ".svg", "no drawing"},
        {typeid(Material), ".material.json", R"({"shade": "Sparkling"})"},
        {typeid(Material), ".material.json", R"({"_Hue": "blue"})"},
        {typeid(Font), ".json", "{"},
        {typeid(Clip), ".clip.json", R"({"states": {"run": {"move": {".": {"at": [[0, 1, 2, "Sideways"]]}}}}})"},
        {typeid(SkeletonPlan), ".skeleton.json", R"({"parts": []})"},
        {typeid(CurveFile), ".curve.json", R"({"keys": [{"time": "soon"}]})"},
        {typeid(SoundClip), ".ogg", "OggS and then nothing"},
        {typeid(PackManifest), ".json", R"({"shop": 5})"},
    };
    ContentFolder content;
    ClockControl::UseFixedStep(0.1, 0);  // a fixed step keeps the game from using sound hardware
    int number = 0;
    // Names follow the position in the table, so file3 belongs to files[3]. Afterwards the counter
    // equals the number of files and bounds the next loop.
    for (const DamagedFile& file : files) content.Add("file" + std::to_string(number++) + file.ending, file.content);
    for (int i = 0; i < number; ++i) {
        const std::string name = "file" + std::to_string(i);
        // Each kind is asked for twice, once for the damaged file and once for a name that has no
        // file.
        for (const std::string& asked : {name, "missing" + name}) {
            content.errors.clear();
            EXPECT_EQ(LoadResource(asked, files[i].kind), nullptr) << asked << files[i].ending;
            EXPECT_THAT(content.errors, ElementsAre(HasSubstr(asked))) << files[i].ending;
        }
    }
}

TEST(DamagedFiles, PacksAreRefusedWithTheirName) {
    ContentFolder content;
    const std::string path = Folders::content + "/shop.pack";
    // ContentFolder only sets the path. Writing this empty file brings the folder into being
    // before ZipWriter opens a file in it.
    content.Add("shop.pack", "");
    {
        // The block ends the writer's life before the archive is read back.
        ZipWriter pack(path);
        pack.Add("a.txt", std::string(5000, 'x'));
        pack.Finish();
    }
    const std::string whole = ReadFile(path);
    // A zip archive keeps its directory at the end, so the first half has lost it. The other two
    // cases are text that is no archive and an empty file.
    for (const std::string& bytes : {whole.substr(0, whole.size() / 2), std::string("no archive"), std::string()}) {
        WriteFile(path, bytes);
        content.errors.clear();
        EXPECT_EQ(PackFile::Open(path), nullptr);
        EXPECT_THAT(content.errors, ElementsAre(HasSubstr("shop.pack")));
    }
}

TEST(CurveFile, CanBeNamedInLayouts) {
    ContentFolder content;
    content.Add("curves/swell.curve.json", R"({"keys": [{"time": 1, "value": 3}, {"time": 0, "value": 1}]})");
    content.Add("good.json", R"({"ParticleEmitter": {"sizeOverLife": "swell"}})");
    content.Add("bad.json", R"({"ParticleEmitter": {"sizeOverLife": "wrong"}})");
    const auto good = LoadResource<Template>("good"), bad = LoadResource<Template>("bad");
    // Sorted, the keys are 1 at time 0 and 3 at time 1, so halfway gives 1 + 0.5 * 2 = 2.
    EXPECT_EQ(good->Get<ParticleEmitter>()->sizeOverLife.At(0.5f), 2) << "the keys are put in order";
    // Both layouts are loaded by now, yet no error is expected. The wrong name is reported only
    // when the objects of bad.json are first needed, on the next line.
    EXPECT_THAT(content.errors, IsEmpty());
    EXPECT_TRUE(bad->Get<ParticleEmitter>()->sizeOverLife.keys.empty());
    EXPECT_THAT(content.errors, ElementsAre(AllOf(HasSubstr("bad.json"), HasSubstr("\"wrong\""))));
}

}  // namespace
