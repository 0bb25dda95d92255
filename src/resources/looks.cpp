/*
 * Registers what the application needs to draw its built-in looks: first the built-in resource
 * files, then the fonts named in a text file, then a folder of motions.
 */
#include "resources/looks.hpp"
#include "engine/draw/fonts.hpp"
#include "engine/io/files.hpp"
#include "engine/io/folders.hpp"
#include "engine/log.hpp"
#include "engine/play/motion.hpp"
#include "resources/resource_files.hpp"
#include <sstream>

using namespace engine;

namespace {

/// A chain's name, the font's file, its number in that file, and how much bolder it is printed.
void addFonts(const std::string& list) {
    std::istringstream lines(files::read(list));
    for (std::string line; std::getline(lines, line);) {
        std::istringstream words(line);
        std::string chain, file;
        int index = 0;
        float bolder = 0;
        // Lines with fewer than two words and lines whose chain begins with '#' are passed over.
        // The two numbers may be left out and then stay 0.
        if (words >> chain >> file && chain[0] != '#')
            words >> index >> bolder, Fonts::all().add(chain, file, index, bolder);
    }
}

void offerMotions(const std::string& folder) {
    // The try stands inside the loop, so a broken motion is logged and the rest are still offered.
    // The name loses its last extension: "wave.txt" is offered as "wave".
    for (auto& file : files::list(folder)) try {
            Motion::offer(file.substr(0, file.rfind('.')), Motion::read(files::read(folder + file), file));
        } catch (const std::exception& e) {
            logError(e.what());
        }
}

} // namespace

void prepareLooks() {
    const std::string resources = folders().content + "/resources/";
    ResourceFiles::builtIn();
    addFonts(resources + "fonts.txt");
    offerMotions(resources + "motions/");
}
