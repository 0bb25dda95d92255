#include "features/title/doors/download_all.hpp"
#include "features/title/ui_page_common_bundle_download_dialog.hpp"
#include "resources/loading/tq_data_parser_bundle_info.hpp"

bool downloadAllPackages(TQUIContentManager& pages) {
    const auto rows = TQDataParser_BundleInfo::Instance().ParseList();
    return UIPageCommon_BundleDownloadDialog::openDialog(pages, {rows.begin(), rows.end()}, [] {}, false);
}
