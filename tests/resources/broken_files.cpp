#include "resources/loading/resource_files.hpp"
#include "support/logged.hpp"
#include "support/shipped.hpp"
#include <gmock/gmock.h>

TEST(BrokenFiles, NameThemselvesInOneLineAndGiveNone) {
    const struct {
        std::string name, bytes, told;
    } cases[] = {
        {"page.tpl", "Page\n  + UILabel fontSize=nan", ":2: 'nan' doesn't fit fontSize"},
        {"text.tpl", "Page\n  + UILabel \"two\\nlines\"", ":2: 'two lines' isn't name=value"},
        {"picture.png", "\x89PNG\r\n", ": can't be read as a picture"},
        {"sound.ogg", "OggS", ": can't be read as an Ogg Vorbis sound"},
        {"film.movie", "clip _root\n  show", ":2: can't read 'show'"},
    };
    Shipped client;
    for (auto& [name, bytes, told] : cases) {
        const std::string path = client.root + "/" + name;
        engine::files::write(path, bytes);
        Logged log;
        EXPECT_FALSE(ResourceKind::load(path)) << name;
        EXPECT_THAT(log.lines, testing::ElementsAre(testing::StartsWith(path + told)));
    }
}
