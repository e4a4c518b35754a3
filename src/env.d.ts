// Makes the <van-…> tags known to the template checker; the build imports each on use.
import 'vant'
