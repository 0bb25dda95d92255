/*
 * Sets up the index of built-in files, then loads the fonts and offers every motion in the motions
 * folder by name.
 */
#include "resources/loading/looks.hpp"
#include "engine/draw/fonts.hpp"
#include "engine/io/files.hpp"
#include "engine/io/folders.hpp"
#include "engine/log.hpp"
#include "engine/play/motion.hpp"
#include "resources/loading/resource_files.hpp"

using namespace engine;

namespace {

void offerMotions(const std::string& folder) {
    // The try is inside the loop, so a broken file is logged and the others are still offered.
    for (auto& file : files::list(folder)) try {
            Motion::offer(file.substr(0, file.rfind('.')), Motion::read(files::read(folder + file), file));
        } catch (const std::exception& e) {
            logError(e.what());
        }
}

} // namespace

void prepareLooks() {
    const std::string resources = folders().content + "/resources/";
    // Called for its side effect: it adds the asset folders.
    ResourceFiles::builtIn();
    Fonts::all().load(resources + "fonts.txt");
    offerMotions(resources + "motions/");
}
