package tessaline;

import com.facebook.react.modules.network.NetworkingModule;
import java.io.IOException;
import okhttp3.MediaType;
import okhttp3.Request;
import okhttp3.RequestBody;
import okio.BufferedSink;

/**
 * When an open connection breaks before the answer, OkHttp sends the same call again without a word, and the back end
 * has two orders. A body of this kind goes out once.
 */
public final class SendOnce extends RequestBody {
  private final RequestBody body;

  private SendOnce(RequestBody body) {
    this.body = body;
  }

  public static void install() {
    // Without a cache: it would keep the back end's answers unencrypted, also after a sign-out.
    NetworkingModule.setCustomClientBuilder(client -> client.cache(null).addInterceptor(chain -> {
      Request request = chain.request();
      RequestBody body = request.body();
      if (body == null) return chain.proceed(request);
      return chain.proceed(request.newBuilder().method(request.method(), new SendOnce(body)).build());
    }));
  }

  @Override
  public boolean isOneShot() {
    return true;
  }

  @Override
  public MediaType contentType() {
    return body.contentType();
  }

  @Override
  public long contentLength() throws IOException {
    return body.contentLength();
  }

  @Override
  public void writeTo(BufferedSink sink) throws IOException {
    body.writeTo(sink);
  }
}
