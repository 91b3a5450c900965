/*
 * Holds the server's state in memory and keeps it on disk, as one save for the world and one for
 * each player or bot. The constructor loads the saves and then runs the features' start checks.
 * Later, Save writes the records whose bytes differ from those written last. Bots are made by the
 * first call that needs them. Pushes only wait in a queue here until the owner of the World sends
 * them.
 */
#include "server/frame/world.h"

#include <google/protobuf/io/coded_stream.h>
#include <google/protobuf/io/zero_copy_stream_impl_lite.h>

#include "engine/base/clock.h"
#include "engine/base/hash.h"
#include "engine/base/kept_file.h"
#include "server/frame/registry.h"
#include "server/frame/save.pb.h"

namespace Server {

namespace {
constexpr const char* kWorldFile = "world.state";

std::string SaveOf(unsigned id) {
    return std::to_string(id) + ".save";
}

/// Returns the player id at the beginning of the file's name, or 0 if there is none.
unsigned IdOf(const std::filesystem::path& file) {
    const std::string name = file.filename();
    unsigned id = 0;
    // Without leading digits the id stays 0: 10007.save gives 10007, but world.state gives 0.
    std::from_chars(name.data(), name.data() + name.size(), id);
    return id;
}

KeptFile Kept(const std::string& path) {
    return KeptFile(path, KeptFile::OldSum::IsKept);
}

void Parse(const std::string& bytes, google::protobuf::Message& message) {
    if (message.ParseFromString(bytes)) return;
    // A failed parse can leave some fields filled, so the message is emptied before the error is
    // reported.
    message.Clear();
    throw std::runtime_error("it is cut or changed");
}
}  // namespace

World::World(std::string folder, std::string content)
    : tables(std::move(content)),
      folder(std::move(folder)),
      registry(std::make_unique<Registry>()),
      record(std::make_unique<ServerSave::World>()),
      features(*record->mutable_features()) {
    // The parameter of the same name has been moved from, so the member is asked. Load runs in the
    // body because the start checks use the finished World.
    if (!this->folder.empty()) Load();
}

World::~World() = default;

void World::Load() {
    Kept(folder + "/" + kWorldFile).Read([this](const std::string& bytes) { Parse(bytes, *record); });
    std::set<unsigned> ids;
    std::error_code missing;
    // With an error code, a missing folder gives an empty list instead of an exception.
    for (const auto& entry : std::filesystem::directory_iterator(folder, missing)) ids.insert(IdOf(entry.path()));
    ids.erase(0);
    for (const unsigned id : ids) {
        // never reuse the id, even if its save turns out to be unreadable
        nextUser = std::max(nextUser, id + 1);
        Kept(folder + "/" + SaveOf(id)).Read([&](const std::string& bytes) {
            auto player = std::make_unique<Player>();
            Parse(bytes, *player->record);
            // A save under another player's file name must not enter the map, whose keys have to
            // agree with the ids in the records.
            if (player->Id() != id) throw std::runtime_error("it is somebody else's");
            players[id] = std::move(player);
        });
    }
    // if the world's save is lost, count its age from the first person's registration
    if (!players.empty() && record->founded_at() == 0) {
        const std::vector<Player*> people = People();
        record->set_founded_at(people.empty() ? Now() : std::min(people.front()->Record().registered_at(), Now()));
    }
    for (const auto& check : registry->eachStart) check(*this);
}

void World::Write(const std::string& name, const google::protobuf::Message& message, std::string& last) const {
    std::string bytes;
    {
        // The inner block ends before the bytes are compared, because the streams trim the string
        // to its real length only when they are destroyed.
        google::protobuf::io::StringOutputStream stream(&bytes);
        google::protobuf::io::CodedOutputStream output(&stream);
        // without this, unchanged saves could differ in their bytes and would be written again
        output.SetSerializationDeterministic(true);
        message.SerializeToCodedStream(&output);
    }
    if (bytes == last) return;
    const unsigned id = IdOf(name);
    // don't wait until a bot's save is on the disk, because lost bots are created again
    const bool isBot = id != 0 && id < kFirstUser;
    Kept(folder + "/" + name).Write(bytes, !isBot);
    last = std::move(bytes);
}

void World::Save() {
    if (folder.empty()) return;
    for (const auto& [id, player] : players) {
        if (!player->isTouched) continue;
        // Store comes before Write, which serializes nothing but the record. isTouched is cleared
        // last, so a player whose save throws is tried again next time.
        player->features.Store();
        Write(SaveOf(id), *player->record, player->lastWritten);
        player->isTouched = false;
    }
    features.Store();
    Write(kWorldFile, *record, lastWritten);
}

std::int64_t World::NowMs() const {
    return WallClock::Utc() + record->clock_offset() * 1000;
}

int World::Random(int least, int most) {
    if (most <= least) return least;
    // a linear congruential generator
    record->set_random_state(record->random_state() * 6364136223846793005u + 1442695040888963407u);
    // The upper half is used because the low bits of such a generator repeat soon. The range is
    // computed in 64 bits, where it cannot overflow. For 3 to 6, bits of 10 give 3 + 10 % 4 = 5.
    const auto bits = static_cast<std::int64_t>(record->random_state() >> 32);
    return static_cast<int>(least + bits % (std::int64_t{most} - least + 1));
}

int World::Draw(const std::vector<int>& weights) {
    int total = 0;
    for (const int weight : weights) total += std::max(weight, 0);
    // With weights 2, 0, 3 this is 0 to 4: 0 and 1 lead to index 0, the others to index 2. If no
    // weight is above 0, Random returns 0, nothing is subtracted, and the loop ends without a
    // match.
    int left = Random(0, total - 1);
    for (std::size_t i = 0; i < weights.size(); ++i) {
        left -= std::max(weights[i], 0);
        if (left < 0) return static_cast<int>(i);
    }
    return -1;
}

Player& World::Add(unsigned userId) {
    nextUser = std::max(nextUser, userId + 1);
    // The id must not be in use, since this would destroy the player who has it and leave pointers
    // to them dangling.
    Player& player = *(players[userId] = std::make_unique<Player>());
    player.Record().set_user_id(userId);
    player.Record().set_registered_at(Now());
    if (record->founded_at() == 0) record->set_founded_at(Now());
    return player;
}

Player* World::Find(unsigned userId) {
    if (userId >= kFirstBot && userId < kFirstBot + kBotCount) MakeBots();
    const auto found = players.find(userId);
    return found == players.end() ? nullptr : found->second.get();
}

Player* World::FindByToken(const std::string& token) {
    // The record holds only the token's hash, so the token is hashed before the search.
    const std::string hash = Sha1(token);
    for (const auto& [id, player] : players) {
        if (player->record->token_hash() == hash) return player.get();
    }
    return nullptr;
}

std::vector<Player*> World::People() {
    std::vector<Player*> people;
    for (const auto& [id, player] : players) {
        if (!player->IsBot()) people.push_back(player.get());
    }
    return people;
}

std::vector<Player*> World::Everybody() {
    MakeBots();
    std::vector<Player*> all;
    for (const auto& [id, player] : players) {
        if (!player->record->is_deleted()) all.push_back(player.get());
    }
    return all;
}

std::vector<Player*> World::Bots() {
    std::vector<Player*> bots = Everybody();
    std::erase_if(bots, [](const Player* each) { return !each->IsBot(); });
    return bots;
}

void World::MakeBots() {
    // The flag is set before the work starts, so a hook that calls Find or Bots does not begin
    // again.
    if (std::exchange(hasBots, true)) return;
    std::vector<Player*> bots, fresh;
    for (unsigned id = kFirstBot; id < kFirstBot + kBotCount; ++id) {
        if (!players.contains(id)) fresh.push_back(&Add(id));
        bots.push_back(players.at(id).get());
        bots.back()->Record().set_is_bot(true);
    }
    const auto run = [this](const std::vector<Registry::Hook>& hooks, const std::vector<Player*>& those) {
        for (const auto& hook : hooks) {
            for (Player* bot : those) {
                Call call{*this, *bot};
                hook(call);
            }
        }
    };
    // The hooks run after the loop, when every bot exists and is marked as one. Each hook finishes
    // with all bots before the next hook starts.
    run(registry->eachBot, bots);
    run(registry->newBot, fresh);
}

void World::Push(unsigned userId, int cmd, const google::protobuf::Message& message) {
    // The message is serialized now, so the caller may change or drop it afterwards.
    pushes.push_back({userId, cmd, message.SerializeAsString()});
}

}  // namespace Server
